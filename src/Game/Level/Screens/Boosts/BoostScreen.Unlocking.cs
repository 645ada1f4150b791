using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Boosts are locked in the first levels. The window unlocks all of them together.</summary>
public partial class BoostScreen
{
    private const int FirstLevelWithBoosts = 7;

    /// <summary>
    /// Stands above the boosts: what to do with them or, while they are locked, when they are unlocked.
    /// </summary>
    public TextView? InvitationText;

    private void ShowInvitation()
    {
        if (InvitationText == null)
            return;
        if (BoostIds.Any(IsUnlocked))
            InvitationText.SetTextById("txt_chooseBoosts");
        else
            InvitationText.SetFormattedTextById(
                "txtUnlockAt",
                new TextPlaceholder("###", FirstLevelWithBoosts.ToString(CultureInfo.InvariantCulture))
            );
    }

    /// <summary>
    /// The player has come far enough for boosts, and some are still locked. Special levels of a season unlock none.
    /// </summary>
    private static bool AreBoostsDue
    {
        get
        {
            var isFarEnough = UserProfile.LastUnlockedLevel >= FirstLevelWithBoosts || GameEditor.IsMakingLevels;
            return isFarEnough && !LevelScreen.IsSeasonLevel && !BoostIds.All(IsUnlocked);
        }
    }

    private static void UnlockBoosts()
    {
        foreach (var id in BoostIds)
            Settings.SetInt(PowerStatus.Key(id), 1);
    }

    private static bool IsUnlocked(int id) => Settings.GetInt(PowerStatus.Key(id)) != 0;
}
