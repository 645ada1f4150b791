using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows single sweets of the board above the darkness of a lesson, and lets two of them pulse to be swapped. For
/// lessons that choose their sweets during play (the game has none now); <see cref="LessonLight"/> lights those that a
/// written step names.
/// </summary>
public sealed class LessonSpotlight : Component
{
    /// <summary>
    /// How far a lit sweet lies in front of the others. Its layer alone already lifts it above the darkness.
    /// </summary>
    private const float LitDepth = -3;

    private const float FadeInTime = 0.2f;

    /// <summary>Seconds until a pulse begins, and in which a sweet gets smaller, or big again.</summary>
    private const float PulseDelay = 0.1f,
        PulseTime = 0.5f;

    private static readonly Vector3 SmallestInPulse = new(0.8f, 0.8f, 1);

    // ---- Light ----

    /// <summary>Lights what lies on these cells, and nothing else on the board.</summary>
    public void LightOnly(List<Cell> cells)
    {
        foreach (var cell in CellsWithPieces())
        {
            if (cells.Contains(cell))
                StartRoutine(Light(cell.Piece!));
            else
                Darken(cell.Piece!);
        }
    }

    public void DarkenAll()
    {
        foreach (var cell in CellsWithPieces())
            Darken(cell.Piece!);
    }

    private static IEnumerable<Cell> CellsWithPieces() =>
        Board.Instance!.Grid.Where(cell => !cell.IsHole && cell.Piece != null);

    private static IEnumerator<Wait> Light(SceneObject piece)
    {
        piece.SetLayerRecursively(SceneLayers.Lifted);
        yield return Wait.Frame;
        if (piece != null)
            SetDepth(piece, LitDepth);
    }

    private static void Darken(SceneObject piece)
    {
        piece.SetLayerRecursively(SceneLayers.Board);
        SetDepth(piece, 0);
    }

    private static void SetDepth(SceneObject piece, float depth) =>
        piece.LocalPosition = piece.LocalPosition with { Z = depth };

    public static void FadeIn(SceneObject piece)
    {
        var picture = piece.Require<SpriteView>();
        Tween.Value(0, 1, FadeInTime, alpha => picture.Color = Color.White with { A = alpha }).SetEase(Ease.Linear);
    }

    /// <summary>Brings a bird in front of the darkness, or behind it. Other pieces stay where they are.</summary>
    public static void SetBirdOrder(SceneObject piece, int sortingOrder)
    {
        if (piece.Name == Birds.PartOfBird && piece.Get<SpriteView>() is { } picture)
            picture.SortingOrder = sortingOrder;
    }

    // ---- Pulse ----

    public void Pulse(SceneObject first, SceneObject second) => StartRoutine(PulseSoon(first, second));

    private static IEnumerator<Wait> PulseSoon(params SceneObject[] pieces)
    {
        yield return Wait.Seconds(PulseDelay);
        foreach (var piece in pieces)
            if (piece != null)
                piece.DoScale(SmallestInPulse, PulseTime).SetEase(Ease.Linear).LoopForever(LoopKind.PingPong);
    }

    /// <summary>Gives the sweets their own size back.</summary>
    public static void StopPulse(params ReadOnlySpan<SceneObject?> pieces)
    {
        foreach (var piece in pieces)
        {
            if (piece == null)
                continue;
            Tween.Stop(piece);
            piece.LocalScale = Vector3.One;
        }
    }
}
