using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The last objective can be met between two moves: by the clock, or by something that lands after its move.</summary>
public partial class GamePlay
{
    public bool keepOn;

    /// <summary>What is still flying may decide a level that has run out of moves or time.</summary>
    public InTheAir InTheAir { get; } = new();

    /// <summary>
    /// A move that is under way notices the win itself. Otherwise the level closes as soon as nothing holds it: a tap may have
    /// opened a window over the board meanwhile, which has to be answered first. A lost level doesn't wait for its window.
    /// </summary>
    internal IEnumerator<Wait> CloseIfWon()
    {
        while ((!InputController.canInput || (GamePlayUI.IsCovered && !gameOver)) && !askedOnce) yield return Wait.Frame;
        if (askedOnce || GameProcess.instance!.levelResultCalled || !Goals.AreObjectivesMet()) yield break;
        CloseBoardForWin(lockOrientation: true);
        StartClosingSequence();
    }

    private void CloseWhenComplete()
    {
        if (!Goals.AreObjectivesMet() || (keepOn && !(LevelClock.IsTimed && LevelClock.SecondsLeft == 0))) return;
        keepOn = true;
        CloseBoardForWin(lockOrientation: true);
    }

    /// <summary>The level is won: nothing may be played, bought or changed any more.</summary>
    internal void CloseBoardForWin(bool lockOrientation)
    {
        gameComplete = true;
        PowerUse.PutArmedBack();
        var screen = GamePlayUI.instance!;
        screen.isPowerInUse = true;
        if (lockOrientation) OrientationDetector.instance.LockOrientation(true);
        screen.HidePowerPanel();
        screen.HideOffers();
        var panel = SettingsPanel;
        if (panel != null && panel.isPanelOpen)
        {
            panel.isPanelOpen = false;
            panel.DeactivateSettingsPanel();
        }

        screen.HideSettingPanel();
    }

    private static SettingsPanel_GamePlay? SettingsPanel
    {
        get
        {
            var panel = GamePlayUI.instance!.SettingsPanel;
            return panel == null ? null : panel.Get<SettingsPanel_GamePlay>();
        }
    }
}
