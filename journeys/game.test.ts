/*
 * Plays the prediction game, once as a guest who signs in midway and once as a signed-in customer
 * who meets a deadline and a lost response. Both journeys enter through `openGame`, which returns
 * when a team is visible. `count()` doesn't wait, so each count follows a wait for an element that
 * shows the screen is ready.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';

import { ASHA, OMAR } from './customers';
import { tapTwice } from './elements';
import { journey } from './harness';
import { dropNextResponse } from './requests';
import { setUpReturningCustomer } from './returning-customer';
import { signInWithOtp } from './steps';

async function openGame(page: Page, open: () => Promise<void>) {
  await open();
  await page.getByTestId('page-home').waitFor();
  await page.getByRole('button', { name: 'predict', exact: true }).first().click();
  await page.getByTestId('predictionTeam').first().waitFor();
}

journey(
  'a guest predicts a winner, signs in to save the prediction, and sees the results of earlier predictions',
  async ({ page, open, readOtp }) => {
    await setUpReturningCustomer(page);
    await openGame(page, open);
    assert.equal(await page.getByTestId('predictionTeam').count(), 2);
    await page.getByTestId('predictionTeam').last().click();
    await page.getByTestId('goToSignIn').click();
    await signInWithOtp({ page, readOtp }, ASHA);

    // The team stays selected during the sign-in.
    let saveRequests = 0;
    // `Number` turns the match into 1 or 0, so other requests add nothing. The listener is
    // registered before the double tap, which must lead to a single save.
    page.on('request', (request) => (saveRequests += Number(request.url().includes('savePrediction'))));
    await tapTwice(page, 'predictionSaveButton');
    await page.getByTestId('predictionShareButton').waitFor();
    assert.equal(saveRequests, 1);
    await page.getByText('Prediction window expired!').waitFor();
    assert.equal(await page.getByTestId('closeButton').count(), 0);

    await page.getByTestId('goToPredictionLeaders').click();
    await page.getByText('Rohan').waitFor();
    // The screens below stay mounted, so several back buttons exist. The last one belongs to the
    // screen on top.
    await page.getByTestId('goBack').last().click();
    await page.getByText('INR100', { exact: true }).waitFor();
    await page.getByTestId('navigationButton').click();
    await page.getByText('Result awaited').waitFor();
    assert.equal(await page.getByText('You won INR 50 Kelcoin').count(), 2);
    await page.getByText('Wrong prediction. You lost INR 10 Kelcoin').waitFor();
    await page.getByTestId('navigationButton').last().click();
    await page.getByText('Your recent transactions').waitFor();
  },
);

journey(
  'a prediction is saved even if the response was lost, and no prediction can be made after the deadline',
  async ({ page, open, signIn, expectErrors }) => {
    expectErrors(/savePrediction|Failed to load resource/);
    // The clock is installed before the app loads, so that its dates and timers follow the
    // simulated time.
    await page.clock.install();
    await setUpReturningCustomer(page, { country: 'AE' });
    await signIn(OMAR);
    await openGame(page, open);
    await page.getByText('Win AED5 Kelcoin').waitFor();
    await page.getByTestId('predictionSaveButton').click();
    await page.getByText('Please select prediction').waitFor();
    await page.getByTestId('predictionTeam').first().click();
    // Jumping 17 hours ahead passes the deadline without waiting.
    await page.clock.fastForward('17:00:00');
    await page.getByText('Prediction window expired!').first().waitFor();
    assert.equal(await page.getByTestId('predictionSaveButton').count(), 0);

    // `Date.now()` runs in the test process, where the clock is real, so this ends the jump and
    // opens the prediction again.
    await page.clock.setSystemTime(Date.now());
    await page.getByTestId('predictionTeam').first().click();
    await dropNextResponse(page, /savePrediction/);
    await page.getByTestId('predictionSaveButton').click();
    await page.getByTestId('predictionShareButton').waitFor();
    // The lost response must not leave a message open: the customer sees only the saved
    // prediction.
    assert.equal(await page.getByTestId('closeButton').count(), 0);
  },
);
