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

/**
 * Only `prizes` contains HTML, so those strings must be rendered as markup, while the others are
 * plain text. The limits here, such as 15 minutes and 180 days, are just wording. The 180 days
 * also appear in the terms in `invitation.ts`, so change both together.
 */
export const gameTexts = {
  prizes: [
    '<b>Every correct prediction</b><br />Kelcoins as soon as the match ends',
    '<b>Five correct in a row</b><br />Free delivery for a month',
    '<b>Season winner</b><br />1 kg of fish every week for a year',
  ],
  rules: ['One prediction per match.', 'Predictions close 15 minutes before the match starts.', 'You lose a few Kelcoins for a wrong prediction, but never more than you have.', 'Matches without a winner do not count.'],
  note: 'Kelcoins from the game are valid for 180 days.',
  faqs: [
    { q: 'Can I change my prediction?', a: 'No, a saved prediction cannot be changed.' },
    { q: 'When do I see the result?', a: 'As soon as the match is over, under "View Results".' },
    { q: 'What can I do with Kelcoins?', a: 'You can use them to pay for your next order.' },
  ],
  share_text: 'I predicted the winner of the next match on Kelvaro. Who is your favourite?',
};

/**
 * The order is the ranking, because `leaderboard` derives both the score and the masked number
 * from the index. The first name gets 25 correct predictions and `93xxxxxx10`, and the last of the
 * 24 gets 2. A 27th name would get -1. At index 8 the last part is 306 % 100 = 6, which `padStart`
 * turns into `06` to keep ten characters.
 */
const winners = ['Ravi', 'Meera', 'Farah', 'Anand', 'Divya', 'Sanjay', 'Lakshmi', 'Imran', 'Teresa', 'Vikram', 'Nisha', 'George', 'Kavya', 'Rahul', 'Zoya', 'Manoj', 'Sneha', 'Arjun', 'Pooja', 'Salim', 'Deepa', 'Kiran', 'Anita', 'Rohan'];

/** The customers with the most correct predictions. Their phone numbers are masked for privacy. */
export const leaderboard = winners.map((name, index) => ({
  name,
  mobile: `9${(index * 7 + 3) % 10}xxxxxx${String((index * 37 + 10) % 100).padStart(2, '0')}`,
  correctPredictions: 25 - index,
}));
