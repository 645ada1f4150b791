using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The large button that opens the newest level. It names that level, says "more levels soon" after the last one, and
/// carries the crown for wins in a row.
/// </summary>
public partial class MapScreen
{
    /// <summary>Parts of the button.</summary>
    private const string LevelText = "txt-level",
        MoreText = "More-Container",
        CrownPart = "Trophy";

    public SceneObject? PlayButton;

    /// <summary>Settings key: how many levels the game had when the player had won them all.</summary>
    internal const string CompleteKey = "gameComplete";

    /// <summary>Names the newest level; after the last one there is nothing to play.</summary>
    public void UpdatePlayButton()
    {
        if (PlayButton == null)
            return;
        var isComplete = Settings.GetInt(CompleteKey) == UserProfile.TotalLevels;
        PlayButton.Require<ButtonTapSpriteChanger>().SetUsable(!isComplete);
        PlayButton.ShowPart(LevelText, !isComplete);
        PlayButton.ShowPart(MoreText, isComplete);
        if (!isComplete)
            SetPlayButtonLevel(Math.Max(UserProfile.LastUnlockedLevel, 1));
    }

    private void SetPlayButtonLevel(int level) =>
        PlayButton!
            .Require(LevelText)
            .Require<TextView>()
            .SetFormattedTextById("txt_level", new TextPlaceholder("###", Number(level)));

    /// <summary>Shows one of the three crowns, for few, more and many wins in a row.</summary>
    /// <param name="countsNewWins">Counts all wins; otherwise only those that the map has told the player of.</param>
    public void ShowCrownOnPlayButton(bool countsNewWins)
    {
        if (IsCrownChanging || PlayButton == null || PlayButton.Find(CrownPart) is not { } crowns)
            return;
        var streak = TrophyTournamentManager.Instance;
        var wins = countsNewWins ? streak.GetWins() : streak.ShownWins;
        var isShown =
            !IsEvent
            && wins > 0
            && TrophyTournamentManager.CanWinCrowns
            && UserProfile.LastUnlockedLevel > streak.LastCountedLevel;
        crowns.SetActive(isShown);
        if (!isShown)
            return;
        var crown = TrophyTournamentManager.CrownOf(wins);
        for (var number = 1; number <= 3; number++)
            crowns.ShowPart(Number(number), number == crown);
    }

    /// <summary>A new crown is on its way to the button, and shows itself there.</summary>
    private static bool IsCrownChanging => Map != null && Map.FlyingCrown != null && Map.FlyingCrown.IsChanging;

    public void HideCrown()
    {
        if (PlayButton != null)
            PlayButton.ShowPart(CrownPart, false);
    }
}
