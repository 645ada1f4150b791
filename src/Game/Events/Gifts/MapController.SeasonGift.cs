using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The gift box on a level of a season. It falls there when the season's map opens, and stands there until that level is reached.</summary>
public partial class MapController
{
    private void PlaceThemeReward()
    {
        var level = UserProfile.ThemeRewardLevel;
        if (LevelButtonRoot != null && LevelButtonOf(level) != null) LevelButtonRoot.RemovePart($"{BoxName}{nameof(GiftBoxType.ThemeReward)}-{level}");
        if (UserProfile.LastUnlockedEventLevel < level) PlaceThemeGiftBox(0.5f, shouldAnimate: false);
        else if (UserProfile.LastUnlockedEventLevel == level && Settings.GetInt(LevelGiftEventWinnerTheme.TakenKey) == 0)
            Queue("LevelGiftEventWinnerTheme", PopupPriority.RuntimeCondition);
    }

    public void PlaceThemeGiftBox(float delay, bool shouldAnimate) => StartRoutine(PlaceThemeGiftBoxAfter(delay, shouldAnimate));

    private IEnumerator<Wait> PlaceThemeGiftBoxAfter(float delay, bool shouldAnimate)
    {
        yield return Wait.Seconds(delay);
        var level = UserProfile.ThemeRewardLevel;
        if (LevelButtonRoot != null && LevelButtonOf(level) is { } button)
        {
            BeginPlacing(holdsGround: false);
            try
            {
                if (MakeBox(nameof(GiftBoxType.ThemeReward), level, LevelButtonRoot) is { } box)
                {
                    box.LocalScale = new Vector3(0.8f);
                    box.AnchoredPosition3 = button.AnchoredPosition3 + new Vector3(0, 15, 0);
                    LetFall(box, 0.5f, shouldAnimate);
                }

                if (shouldAnimate)
                {
                    MarkPlace(button);
                    yield return Wait.Seconds(1.5f);
                    if (LevelButtonOf(LevelInEpisode) is { } newest) MarkPlace(newest);
                }
            }
            finally
            {
                EndPlacing();
            }
        }

        StartFirstEntry();
    }

    /// <summary>The newest level, counted from the first one of its episode.</summary>
    private int LevelInEpisode
    {
        get
        {
            var before = UserProfile.Instance.Episodes.FirstOrDefault(one => one._episodeNumber + 1 == State.EpisodeNumber);
            return UserProfile.LastUnlockedLevel - (before?._lastLevelNumber ?? 0);
        }
    }
}
