using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The words "Tap to skip" while a won level celebrates: a tap on them ends the celebration. For that they keep the
/// buttons of the screen open, which the board shuts meanwhile.
/// </summary>
public sealed class TapToSkip : Component
{
    private const float FadeTime = 0.12f;

    /// <summary>
    /// The number of the level. It is hidden until these words go: together they would read "Tap to skip level 27".
    /// </summary>
    private GroupAlpha? levelNumber;

    protected override void OnEnable()
    {
        var screen = LevelScreen.Instance;
        var number = screen == null ? null : screen.Object.Find(LevelScreen.LevelNumber);
        levelNumber = number == null ? null : number.GetOrAdd<GroupAlpha>();
        if (levelNumber != null)
            levelNumber.DoFade(0, FadeTime);
    }

    /// <summary>In every frame: the board shuts the input again and again while it celebrates.</summary>
    protected override void OnFrame()
    {
        if (Board.Instance != null && !Board.Instance.ClosingSkip.IsSkipped)
            Stage.Current.Service<InputService>().InterfaceEnabled = true;
    }

    protected override void OnDisable()
    {
        if (levelNumber != null)
        {
            Tween.Stop(levelNumber.Object);
            levelNumber.Alpha = 1;
        }

        Stage.Current.Service<InputService>().InterfaceEnabled = InputController.IsInputEnabled;
    }

    public void Skip()
    {
        var board = Board.Instance;
        if (board != null)
            board.ClosingSkip.Skip();
    }
}
