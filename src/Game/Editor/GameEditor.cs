using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The level editor, with which designers make the levels of the game. It has the level itself
/// (<see cref="EditorLevel"/>), its board as scene objects, and windows that are drawn anew in each frame. `Document`
/// reads and writes the files, `Board` has the cells, `Things` the settings of each thing, `Windows` what several
/// things use.
/// </summary>
public sealed partial class GameEditor : EditorLevel
{
    /// <summary>
    /// Whether the program was started to make levels, which it says before the first scene. Nothing of a player is
    /// read, written or sent then.
    /// </summary>
    public static bool IsMakingLevels;

    protected override void OnCreate()
    {
        isTapToFireOn = Settings.GetInt(PieceTaps.TapToFireKey) != 0;
        DeviceScreen.Window.Widen(true);
        SetUpCamera();
        LoadLevel();
        IgnoreClicks();
    }

    protected override void OnEnable() => Touches.Down += OnTouch;

    protected override void OnDisable() => Touches.Down -= OnTouch;

    protected override void OnDestroy()
    {
        Stage.Current.View.HalfHeight = usualHalfHeight;
        DeviceScreen.Window.Widen(false);
    }
}
