using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The large button of the map that opens the newest level. It names that level, says "more levels soon" after the last
/// one, and carries the crown for wins in a row.
/// </summary>
public sealed class MapPlayButton : MapListener
{
    /// <summary>Parts of the button.</summary>
    private const string LevelText = "txt-level",
        MoreText = "More-Container",
        CrownPart = "Trophy";

    /// <summary>Seconds after a tap until which the input must be open again: two pauses in a row, and a bit.</summary>
    private const float LongestWait = 2 * ButtonTaps.TapTime + 0.1f;

    /// <summary>
    /// Seconds in which the level's window hears no taps. It opens so long after a tap that a double-click is over.
    /// </summary>
    private const float WindowPause = 0.1f;

    public SceneObject? Button;

    /// <summary>Shows how a new crown comes to the button.</summary>
    public PlayButtonCrown? FlyingCrown;

    // ---- What it says ----

    protected override void Listen()
    {
        ScreenEvents.OnScreenChanged += OnScreenChanged;
        SeasonOnMap.OnSeasonChanged += OnSeasonChanged;
        Refresh();
    }

    protected override void StopListening()
    {
        ScreenEvents.OnScreenChanged -= OnScreenChanged;
        SeasonOnMap.OnSeasonChanged -= OnSeasonChanged;
    }

    private void OnSeasonChanged(bool isSeason) => Refresh();

    /// <summary>The window that has closed may have led to another level.</summary>
    private void OnScreenChanged(bool isOpened, string screen)
    {
        if (UserProfile.PlayedEventName.Length == 0 && MapController.IsMapOnTop)
            Refresh();
    }

    /// <summary>Names the newest level; after the last one there is nothing to play.</summary>
    public void Refresh()
    {
        // 0: the player's levels are still being read. Then this is called again.
        if (Button == null || UserProfile.LastUnlockedLevel == 0)
            return;
        var isComplete = RoadEnd.IsReached && !LevelScreen.IsSeasonLevel;
        Button.Require<ButtonTapSpriteChanger>().SetUsable(!isComplete);
        Button.ShowPart(LevelText, !isComplete);
        Button.ShowPart(MoreText, isComplete);
        if (!isComplete)
            SetLevel(LevelScreen.NewestLevel);
    }

    internal void SetLevel(int level)
    {
        if (Button != null)
            Button.Require(LevelText).Require<TextView>().SetFormattedTextById("txt_level", level);
    }

    // ---- The crown ----

    /// <summary>Shows one of the three crowns, for few, more and many wins in a row.</summary>
    /// <param name="wins">All of them, or only those that the map has told the player of.</param>
    public void ShowCrown(int wins)
    {
        // A new crown is on its way to the button, and shows itself there.
        if (FlyingCrown != null && FlyingCrown.IsChanging)
            return;
        if (Button == null || Button.Find(CrownPart) is not { } crowns)
            return;
        var isShown = PlayButtonCrown.IsShownFor(wins);
        crowns.SetActive(isShown);
        if (isShown)
            crowns.ShowCrown(WinStreak.CrownOf(wins));
    }

    public void HideCrown()
    {
        if (Button != null)
            Button.ShowPart(CrownPart, false);
    }

    // ---- A tap ----

    public void OnPlayButtonPressed()
    {
        if (ButtonTaps.TryTap(button: null))
            StartRoutine(OpenNewestLevel());
    }

    /// <summary>
    /// No level can be chosen while the input is shut: the tap has just shut it for half a second, and so does the end
    /// of the map's return.
    /// </summary>
    private IEnumerator<Wait> OpenNewestLevel()
    {
        var waited = 0f;
        while (!InputController.IsInputEnabled && waited < LongestWait)
        {
            yield return Wait.Frame;
            waited += Clock.StepTime;
        }

        // Whatever else has waited for the input goes first. If that opens a window, the player reads it.
        yield return Wait.Frame;
        if (MapController.IsMapOnTop)
            Object.Require<LevelOpener>().SelectLevel(LevelScreen.NewestLevel, WindowPause);
    }
}
