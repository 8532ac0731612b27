import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { LoadedPage } from '@/components/loaded-page';
import { AppStrings } from '@/core/app-strings';
import { STATUS } from '@/core/constants';
import type { Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import { BorderRadius, Button, ButtonSize, ButtonTypes, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { InfoPopup } from '@/design-system/info-popup';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { useDeleteSavedCardsMutation, useSavedCardsQuery, type SavedCard } from '@/features/account/saved-cards';
import { useIsLoggedIn } from '@/state/customer';

const texts = AppStrings.SavedCards;

function Card({ card, onRemove }: { card: SavedCard; onRemove: () => void }) {
  return (
    <View style={styles.card}>
      <Text style={styles.scheme}>{card.scheme}</Text>
      <View style={styles.foot}>
        <View>
          <Text style={styles.number}>{card.card_no}</Text>
          <Text style={styles.label}>{texts.EXPIRY}</Text>
          <Text style={styles.expiry}>{card.expiry}</Text>
        </View>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={texts.REMOVE_CARD}
          onPress={onRemove}
          style={styles.remove}
          testID={`removeCard-${card.card_id}`}
        >
          <Icon name="trash-outline" size={25} color={colors.extras.silver} />
        </Pressable>
      </View>
    </View>
  );
}

function NoCards() {
  const navigation = useNavigation();
  return (
    <View style={styles.none}>
      <Text style={styles.message}>{texts.NO_CARDS}</Text>
      <Button
        size={ButtonSize.LARGE}
        type={ButtonTypes.OUTLINE}
        accentColor={colors.gray.light}
        title={texts.GO_BACK}
        onPress={() => navigation.goBack()}
        testID="goBackButton"
      />
    </View>
  );
}

/** Lists the saved payment cards, which the customer can remove. */
export function SavedCardsScreen() {
  const query = useSavedCardsQuery();
  // Guests can open this screen from a deep link.
  const isGuest = !useIsLoggedIn();
  const { mutateAsync: removeCard } = useDeleteSavedCardsMutation();
  const [cardToRemove, setCardToRemove] = useState<Id>();
  const [isRemoved, setRemoved] = useState(false);

  async function onConfirm(): Promise<void> {
    if (cardToRemove === undefined) return;
    setCardToRemove(undefined);
    const [error, response] = await to(runWithLoader(() => removeCard({ cardId: cardToRemove })));
    if (error) showErrorToast({ error });
    else if (response.status === STATUS.SUCCESS) setRemoved(true);
    else showErrorToast({ message: response.message });
  }

  return (
    <>
      <LoadedPage query={query} showsVerticalScrollIndicator={false}>
        {(cards) =>
          cards?.length
            ? cards.map((card) => <Card key={card.card_id} card={card} onRemove={() => setCardToRemove(card.card_id)} />)
            : (cards || isGuest) && <NoCards />
        }
      </LoadedPage>
      <ConfirmationPopup
        visible={cardToRemove !== undefined}
        title={texts.REMOVE_CARD}
        message={texts.REMOVE_MESSAGE}
        okText={texts.YES}
        cancelText={texts.NO}
        onClose={() => setCardToRemove(undefined)}
        onOkPress={() => void onConfirm()}
      />
      <InfoPopup
        visible={isRemoved}
        title={texts.REMOVED}
        body={texts.REMOVED_SUCCESS_MESSAGE}
        okText={texts.OK}
        closePopup={() => setRemoved(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  card: {
    aspectRatio: 1.7,
    justifyContent: 'space-between',
    marginBottom: ScreenSpacing.DEFAULT,
    padding: ScreenSpacing.DEFAULT,
    borderRadius: BorderRadius.EXTRA_LARGE,
    backgroundColor: colors.neutral.black,
  },
  scheme: { ...typography.heading.default, color: colors.extras.silver, textAlign: 'right' },
  foot: { flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between' },
  number: { ...typography.title.semiBold, color: colors.neutral.white },
  label: { ...typography.body.small, color: colors.gray.medium },
  expiry: { ...typography.body.default, color: colors.neutral.white },
  remove: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  none: { flexGrow: 1, justifyContent: 'center', gap: ScreenSpacing.LARGE },
  message: { ...typography.title.semiBold, textAlign: 'center' },
});
