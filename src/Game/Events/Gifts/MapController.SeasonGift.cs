using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The gift box on a level of a season. It stands there until that level is reached, and then it opens.
/// </summary>
public partial class MapController
{
    /// <summary>The map of the season is shown anew.</summary>
    private void PlaceSeasonReward()
    {
        var giftLevel = Seasons.GiftLevel;
        if (LevelButtonRoot != null && LevelButtonOf(giftLevel) != null)
            LevelButtonRoot.RemovePart(GiftBoxFigure.NameOf(GiftBoxType.ThemeReward, giftLevel));

        var newestLevel = EventLevels.LastUnlocked;
        var isTaken = Settings.GetInt(LevelGiftEventWinnerTheme.TakenKey) != 0;
        if (newestLevel < giftLevel)
            PlaceSeasonGiftBox();
        else if (newestLevel == giftLevel && !isTaken)
            Queue("LevelGiftEventWinnerTheme", PopupPriority.RuntimeCondition);
    }

    /// <summary>Puts the box on its level, once the map stands.</summary>
    public void PlaceSeasonGiftBox() => StartRoutine(PlaceSeasonGiftBoxSoon());

    private IEnumerator<Wait> PlaceSeasonGiftBoxSoon()
    {
        const float delay = 0.5f;
        yield return Wait.Seconds(delay);
        var level = Seasons.GiftLevel;
        if (LevelButtonRoot != null && LevelButtonOf(level) is { } button)
        {
            BeginPlacing(locksScrolling: false);
            if (GiftBoxFigure.Make(GiftBoxType.ThemeReward, level, LevelButtonRoot) is { } box)
                PutAbove(button, box);
            EndPlacing();
        }

        StartFirstEntry();
    }

    private static void PutAbove(SceneObject levelButton, SceneObject box)
    {
        const float boxSize = 0.8f,
            heightAboveButton = 15;
        box.LocalScale = new Vector3(boxSize);
        box.AnchoredPosition3 = levelButton.AnchoredPosition3 + new Vector3(0, heightAboveButton, 0);
        GiftBoxFigure.Stand(box);
    }
}
