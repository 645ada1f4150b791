using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>In a wide window, keeps its object below the middle of the board, which the panels push aside.</summary>
public sealed class BelowBoard : Component
{
    protected override void OnEnable() => Follow();

    protected override void OnFrame() => Follow();

    private void Follow()
    {
        var board = LevelScreen.Instance == null ? null : LevelScreen.Instance!.LevelRoot;
        if (!OrientationDetector.IsLandscape || board == null) return;
        var (place, x) = (Object.Position, board!.Position.X);
        // Each writing rounds the height a little: in an hour that would be seen.
        if (MathF.Abs(place.X - x) > 0.001f) Object.Position = place with { X = x };
    }
}
