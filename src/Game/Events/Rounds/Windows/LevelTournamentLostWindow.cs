using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The result of a lost level of the tournament. Of ten it is simply tried again; five have to be won in a row, so they start
/// over, and the window shows where the row has ended.
/// </summary>
public sealed class LevelTournamentLostWindow : LostWindow, IWindow
{
    /// <summary>Holds "Level-Back", the five levels.</summary>
    public SceneObject? LevelContainer;

    [Names(NameOf.Sound)]
    public string CrossSound = "";

    private const float CrossDelay = 1;

    private static bool IsFive => LevelTournamentManager.Instance.CurrentTournament.TournamentType == TournamentType.Level_5;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen(IsFive ? "level_5_levelfailed" : "level_10_levelfailed");
        ShowResult();
        if (LevelContainer == null) return;
        TournamentStrip.Show(LevelContainer.Require("Level-Back"));
        StartRoutine(StartCrossAnimation(LevelContainer.Require($"Level-Back/level-{UserProfile.CurrentLevel}")));
    }

    /// <summary>The whole window has seen by now which level was lost.</summary>
    void IWindow.OnOpened()
    {
        if (IsFive) StartOver();
        else CountLostTry();
    }

    protected override void OnDisable() => EndShow();

    private void StartOver()
    {
        Return = Return with { StartsOverFrom = UserProfile.CurrentLevel };
        UserProfile.Instance.RestartFiveLevels();
        UserProfile.SetCurrentLevel(1);
    }

    private IEnumerator<Wait> StartCrossAnimation(SceneObject lost)
    {
        yield return Wait.Seconds(CrossDelay);
        lost.ShowPart("cross", true);
        Object.PlaySound(CrossSound);
    }
}
