/** Teams of the prediction game, with the colours of their logos. */
export const teams: { name: string; colors: [string, string] }[] = [
  { name: 'Kochi', colors: ['#0B4F6C', '#FFC145'] },
  { name: 'Chennai', colors: ['#E3A008', '#1F2A44'] },
  { name: 'Mumbai', colors: ['#1D4E9E', '#F2C14E'] },
  { name: 'Bengaluru', colors: ['#B3122A', '#1A1A1A'] },
  { name: 'Hyderabad', colors: ['#E4572E', '#2B2D42'] },
  { name: 'Kolkata', colors: ['#4B1D72', '#D9B44A'] },
  { name: 'Jaipur', colors: ['#D6336C', '#22577A'] },
  { name: 'Lucknow', colors: ['#0E7C7B', '#F46036'] },
];

export const gameTexts = {
  prizes: [
    '<b>Every right pick</b><br />Kelcoins, on the next morning',
    '<b>Five in a row</b><br />Free delivery for a month',
    '<b>Top of the season</b><br />A year of fish, a kilogram each week',
  ],
  rules: ['One pick for each match.', 'Picks close 15 minutes before the first ball.', 'A wrong pick costs a few Kelcoins, never more than you have.', 'A match without a winner counts for nobody.'],
  note: 'Kelcoins from the game are valid for 180 days.',
  faqs: [
    { q: 'Can I change my pick?', a: 'No. Take your time, but not too long.' },
    { q: 'When do I see the result?', a: 'As soon as the match is over, under "View Results".' },
    { q: 'What are Kelcoins good for?', a: 'Each one takes one off your next order.' },
  ],
  share_text: 'I made my pick at Kelvaro. Do you know better?',
};

const winners = ['Ravi', 'Meera', 'Farah', 'Anand', 'Divya', 'Sanjay', 'Lakshmi', 'Imran', 'Teresa', 'Vikram', 'Nisha', 'George', 'Kavya', 'Rahul', 'Zoya', 'Manoj', 'Sneha', 'Arjun', 'Pooja', 'Salim', 'Deepa', 'Kiran', 'Anita', 'Rohan'];

/** Mobile numbers are masked for privacy. */
export const leaders = winners.map((name, index) => ({
  name,
  mobile: `9${(index * 7 + 3) % 10}xxxxxx${String((index * 37 + 10) % 100).padStart(2, '0')}`,
  rightPicks: 25 - index,
}));
