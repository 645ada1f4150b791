using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the result of a lost level of the tournament over five or ten levels. One of ten is simply tried again. Five
/// have to be won in a row, so the player starts over, and the window shows which level has ended the row.
/// </summary>
public sealed class LevelTournamentLostWindow : LostWindow, IWindow
{
    /// <summary>Seconds until the lost level is crossed out.</summary>
    private const float CrossDelay = 1;

    /// <summary>Holds "Level-Back", which shows the five levels. The window for the ten has none.</summary>
    public SceneObject? LevelContainer;

    [Names(NameOf.Sound)]
    public string CrossSound = "";

    private static bool IsFive => LevelTournamentManager.Instance.CurrentTournament.HasFiveLevels;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen(IsFive ? "level_5_levelfailed" : "level_10_levelfailed");
        ShowResult();
        if (LevelContainer == null)
            return;
        TournamentStrip.Show(LevelContainer.Require("Level-Back"));
        StartRoutine(StartCrossAnimation(LevelContainer.Require($"Level-Back/level-{UserProfile.CurrentLevel}")));
    }

    /// <summary>
    /// All parts of the window have been shown by now, and with them how far the player had come. Only then may that be
    /// forgotten.
    /// </summary>
    void IWindow.OnOpened()
    {
        if (IsFive)
            StartOver();
        else
            LostAttempt.Count();
    }

    protected override void OnDisable() => ClearResult();

    /// <summary>The next try begins with the first level. The map leads the pin back there from the lost one.</summary>
    private void StartOver()
    {
        ResultForMap = ResultForMap with { StartsOverFrom = UserProfile.CurrentLevel };
        EventLevels.Load(UserProfile.PlayedEventName);
        UserProfile.SetCurrentLevel(1);
    }

    private IEnumerator<Wait> StartCrossAnimation(SceneObject lost)
    {
        yield return Wait.Seconds(CrossDelay);
        lost.ShowPart("cross", true);
        Object.PlaySound(CrossSound);
    }
}
