using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets the player cut the end of a won level short. It hears taps although the input is shut.</summary>
public sealed class tapToSkip : Component
{
    private const float FadeTime = 0.12f;

    private GroupAlpha? levelNumber;

    /// <summary>The level's number steps aside: together they would read "Tap to skip level 27".</summary>
    protected override void OnEnable()
    {
        var screen = GamePlayUI.instance;
        var number = screen == null ? null : screen.Object.Find("SafeArea/Level-No-Container");
        levelNumber = number == null ? null : number.GetOrAdd<GroupAlpha>();
        if (levelNumber != null) levelNumber.DoFade(0, FadeTime);
    }

    // Steps of the board shut the input again while this screen is up.
    protected override void OnFrame()
    {
        if (GamePlay.instance != null && !GamePlay.instance.ClosingSequence.IsSkipped)
            Stage.Current.Service<InputService>().InterfaceEnabled = true;
    }

    protected override void OnDisable()
    {
        if (levelNumber != null)
        {
            Tween.Stop(levelNumber.Object);
            levelNumber.Alpha = 1;
        }

        Stage.Current.Service<InputService>().InterfaceEnabled = InputController.canInput;
    }

    public void tapProcess()
    {
        var board = GamePlay.instance;
        if (board != null) board.ClosingSequence.Skip();
    }
}
