using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The gift box on a level of a season. It stands there until that level is reached, and then it opens.
/// </summary>
public partial class MapController
{
    private void PlaceSeasonReward()
    {
        var level = UserProfile.SeasonGiftLevel;
        if (LevelButtonRoot != null && LevelButtonOf(level) != null)
            LevelButtonRoot.RemovePart($"{BoxName}{nameof(GiftBoxType.ThemeReward)}-{level}");
        if (UserProfile.LastUnlockedEventLevel < level)
            PlaceSeasonGiftBox();
        else if (
            UserProfile.LastUnlockedEventLevel == level
            && Settings.GetInt(LevelGiftEventWinnerTheme.TakenKey) == 0
        )
            Queue("LevelGiftEventWinnerTheme", PopupPriority.RuntimeCondition);
    }

    /// <summary>Puts the box on its level, once the map stands.</summary>
    public void PlaceSeasonGiftBox() => StartRoutine(PlaceSeasonGiftBoxSoon());

    private IEnumerator<Wait> PlaceSeasonGiftBoxSoon()
    {
        const float delay = 0.5f,
            boxSize = 0.8f,
            heightAboveButton = 15;
        yield return Wait.Seconds(delay);
        var level = UserProfile.SeasonGiftLevel;
        if (LevelButtonRoot != null && LevelButtonOf(level) is { } button)
        {
            BeginPlacing(holdsGround: false);
            if (MakeBox(nameof(GiftBoxType.ThemeReward), level, LevelButtonRoot) is { } box)
            {
                box.LocalScale = new Vector3(boxSize);
                box.AnchoredPosition3 = button.AnchoredPosition3 + new Vector3(0, heightAboveButton, 0);
                if (box.Get<MapGift>() is { } gift)
                    gift.SetIdleAnimation();
            }

            EndPlacing();
        }

        StartFirstEntry();
    }
}
