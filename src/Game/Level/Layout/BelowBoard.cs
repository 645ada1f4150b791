using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps its object below the middle of the board in a wide window, where the board doesn't stand in the middle of the
/// screen.
/// </summary>
public sealed class BelowBoard : Component
{
    protected override void OnEnable() => Follow();

    protected override void OnFrame() => Follow();

    private void Follow()
    {
        var board = LevelScreen.Instance == null ? null : LevelScreen.Instance.LevelRoot;
        if (!OrientationDetector.IsLandscape || board == null)
            return;
        const float tolerance = 0.001f;
        var (place, x) = (Object.Position, board.Position.X);
        // Only when needed: each time a position is set, its height is rounded a little. After an hour of that, the
        // object would have moved.
        if (MathF.Abs(place.X - x) > tolerance)
            Object.Position = place with { X = x };
    }
}
