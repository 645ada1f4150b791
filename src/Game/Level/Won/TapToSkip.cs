using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The words "Tap to skip" while a won level celebrates: a tap anywhere ends the celebration.</summary>
public sealed class TapToSkip : Component
{
    private const float FadeTime = 0.12f;

    /// <summary>
    /// The number of the level. It is hidden until these words go: together they would read "Tap to skip level 27".
    /// </summary>
    private GroupAlpha? levelNumber;

    protected override void OnEnable()
    {
        Touches.Down += OnTouch;
        var screen = LevelScreen.Instance;
        var number = screen == null ? null : screen.Object.Find(LevelScreen.LevelNumber);
        levelNumber = number == null ? null : number.GetOrAdd<GroupAlpha>();
        if (levelNumber != null)
            levelNumber.DoFade(0, FadeTime);
    }

    protected override void OnDisable()
    {
        Touches.Down -= OnTouch;
        if (levelNumber == null)
            return;
        Tween.Stop(levelNumber.Object);
        levelNumber.Alpha = 1;
    }

    /// <summary>
    /// The template has a button that covers the screen. While the board has shut all buttons, taps come here instead.
    /// Those that come a little late, while the words fade out over the level, skip the last picture.
    /// </summary>
    private void OnTouch(Touch touch)
    {
        var top = ScreenStack.Instance.PeekScreenName();
        if (top == Object.Name || top == ScreenNames.Level)
            Skip();
    }

    public void Skip()
    {
        var board = Board.Instance;
        if (board != null)
            board.ClosingSkip.Skip();
    }
}
