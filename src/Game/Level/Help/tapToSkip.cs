using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets the player cut the end of a won level short. It hears taps although the input is shut.</summary>
public sealed class tapToSkip : Component
{
    private SceneObject? levelNumber;

    /// <summary>The level's number steps aside: together they would read "Tap to skip level 27".</summary>
    protected override void OnEnable()
    {
        var screen = GamePlayUI.instance;
        levelNumber = screen == null ? null : screen.Object.Find("SafeArea/Level-No-Container");
        if (levelNumber != null) levelNumber.SetActive(false);
    }

    // Steps of the board shut the input again while this screen is up.
    protected override void OnFrame()
    {
        if (GamePlay.instance != null && !GamePlay.instance.ClosingSequence.IsSkipped)
            Stage.Current.Service<InputService>().InterfaceEnabled = true;
    }

    protected override void OnDisable()
    {
        if (levelNumber != null) levelNumber.SetActive(true);
        Stage.Current.Service<InputService>().InterfaceEnabled = InputController.canInput;
    }

    public void tapProcess()
    {
        var board = GamePlay.instance;
        if (board != null && !board.ClosingSequence.IsSkipped) board.ClosingSequence.SkipClosingSequence();
    }
}
