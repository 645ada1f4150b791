using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets the player cut the end of a won level short. It hears taps although the input is shut.</summary>
public sealed class TapToSkip : Component
{
    private const float FadeTime = 0.12f;

    private GroupAlpha? levelNumber;

    /// <summary>The level's number steps aside: together they would read "Tap to skip level 27".</summary>
    protected override void OnEnable()
    {
        var screen = LevelScreen.Instance;
        var number = screen == null ? null : screen.Object.Find("SafeArea/Level-No-Container");
        levelNumber = number == null ? null : number.GetOrAdd<GroupAlpha>();
        if (levelNumber != null) levelNumber.DoFade(0, FadeTime);
    }

    // Steps of the board shut the input again while this screen is up.
    protected override void OnFrame()
    {
        if (Board.Instance != null && !Board.Instance.ClosingSequence.IsSkipped)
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
        if (board != null) board.ClosingSequence.Skip();
    }
}
