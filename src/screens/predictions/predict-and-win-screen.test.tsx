import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import type { MockResponses } from '#test/mock-server';
import { store } from '@/core/atoms';
import { PREDICTION_MATCHES_QUERY_KEY } from '@/features/predictions/predictions';
import { appDataWriteAtom } from '@/state/app-init';
import { customerInfoWriteAtom } from '@/state/customer';
import { globalErrorReadAtom, globalErrorWriteAtom } from '@/state/global-error';
import { queryClient } from '@/state/query-client';

import { PredictAndWinScreen } from './predict-and-win-screen';

const HOUR = 3_600_000;
const at = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString();
const match = (id: number, fields: object = {}) => ({
  id,
  team1: `Home ${id}`,
  team2: `Guests ${id}`,
  saved_prediction: '',
  start_time: at(5),
  predict_start: at(-1),
  predict_end: at(4),
  streak: '0',
  cashback: '50',
  ...fields,
});
const matches = (fields?: object) => ({ matches: [match(7, fields), match(8)] });

async function openGame(responses: MockResponses) {
  store.set(appDataWriteAtom, { data: { country: 'IN', currency: 'inr' }, merge: false });
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  store.set(globalErrorWriteAtom, null);
  const opened = await openScreen(PredictAndWinScreen, 'Prediction', { responses: { '/getMatches': matches(), ...responses } });
  await screen.findByText('Home 7');
  return opened;
}
const tap = (element: HTMLElement | undefined) => act(async () => void fireEvent.click(element as HTMLElement));
const tapSave = () => tap(screen.getByTestId('predictionSaveButton'));
const selectSecondTeam = () => tap(screen.getAllByTestId('predictionTeam')[1]);

afterEach(() => void jest.useRealTimers());

test('a double tap saves a prediction only once', async () => {
  const { requestsTo } = await openGame({ '/savePrediction': { status: 'success', trend: { team1: 30, team2: 70 } } });
  screen.getByText('Win INR50 Kelcoin');
  await tapSave();
  screen.getByText('Please select prediction');
  expect(screen.queryByText('Home 8')).toBeNull();
  await selectSecondTeam();
  await act(async () => {
    const save = screen.getByTestId('predictionSaveButton');
    fireEvent.click(save);
    fireEvent.click(save);
  });
  await screen.findByText('Home 8');
  screen.getByText(/70%/);
  screen.getByText('Prediction Saved');
  expect(screen.queryByTestId('predictionSaveButton')).toBeNull();
  expect(requestsTo('/savePrediction').map(({ form }) => form)).toEqual([{ match_id: '7', option: '2' }]);
});

test('a match list that was requested before the prediction was saved does not overwrite the prediction', async () => {
  let respondLate = (_response: unknown): void => undefined;
  const late = new Promise((resolve) => (respondLate = resolve));
  const { respondWith } = await openGame({ '/savePrediction': { status: 'success' } });
  respondWith({ '/getMatches': late });
  void queryClient.invalidateQueries({ queryKey: PREDICTION_MATCHES_QUERY_KEY });
  await selectSecondTeam();
  respondWith({ '/getMatches': matches({ saved_prediction: '2' }) });
  await tapSave();
  await act(async () => respondLate(matches()));
  await screen.findByText('Prediction Saved');
  expect(screen.queryByTestId('predictionSaveButton')).toBeNull();
});

test.each([
  ['is shown as saved if the server has saved it', '2', true],
  ['shows an error if the server has not saved it', '', false],
])('a prediction whose request gets no response %s', async (_what, saved, isSaved) => {
  const { respondWith } = await openGame({ '/savePrediction': new Error('gone') });
  await selectSecondTeam();
  respondWith({ '/getMatches': matches({ saved_prediction: saved }) });
  await tapSave();
  await waitFor(() => expect(Boolean(screen.queryByText('Prediction Saved'))).toBe(isSaved));
  expect(Boolean(store.get(globalErrorReadAtom))).toBe(!isSaved);
});

test('shows why the server rejects a prediction, and keeps the team selected', async () => {
  await openGame({ '/savePrediction': { status: 'error', message: 'You have made your pick' } });
  await selectSecondTeam();
  await tapSave();
  await waitFor(() => expect(store.get(globalErrorReadAtom)).toMatchObject({ message: 'You have made your pick' }));
  expect(screen.getAllByRole('radio', { checked: true })).toEqual([screen.getAllByTestId('predictionTeam')[1]]);
  screen.getByTestId('predictionSaveButton');
});

test('a screen that stays open past midnight no longer says "tomorrow", and closes the prediction window in time', async () => {
  jest.useFakeTimers({ now: new Date('2026-12-22T18:00:00') });
  const pass = async (hours: number) => {
    jest.setSystemTime(Date.now() + hours * HOUR);
    await act(() => jest.advanceTimersByTimeAsync(2000));
  };
  await openGame({ '/getMatches': { matches: [match(7, { start_time: at(7), predict_end: at(6.75) })] } });
  screen.getByText('Starts tomorrow at 1:00 AM');
  await pass(6.5);
  screen.getByText('Starts at 1:00 AM');
  screen.getByTestId('predictionSaveButton');
  await pass(0.3);
  screen.getByText('Prediction window expired!');
  expect(screen.queryByTestId('predictionSaveButton')).toBeNull();
});
