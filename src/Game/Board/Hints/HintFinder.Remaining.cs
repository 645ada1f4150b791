using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>With few moves left, a hint ends by pointing at something that is still to be collected.</summary>
public partial class HintFinder
{
    private const float PointingDepth = -0.26f,
        TurnTime = 0.2f,
        PulseTime = 0.5f;
    private const int Passes = 2;

    private static readonly float[] Turns = [15, -15, 15, -15, 0];

    private readonly List<TweenHandle> pointing = [];
    private SceneObject? pointedAt;
    private float restDepth;
    private Vector3 restAngles;

    /// <summary>Points at the first thing, in board order, that an open objective asks for.</summary>
    private void PointAtRemaining()
    {
        var tuning = FirebaseController.Instance.Config;
        if (!tuning.AreGoalHintsOn || LevelScreen.Instance!.MovesLeft > tuning.MovesLeftForGoalHints)
            return;
        EndPointing();
        if (FindRemaining() is { } target)
            StartRoutine(nameof(PointAt), target);
    }

    public SceneObject? FindRemaining()
    {
        var board = Board.Instance!;
        if (board.Goals.IsOpen(Objective.Orders))
            foreach (var order in board.Goals.Orders)
                if (FindOrdered(order) is { } ordered)
                    return ordered;
        if (
            board.Goals.IsOpen(Objective.Stone)
            && Cells.FirstOrDefault(cell => CellCode.IsStone(cell.Code)) is { } stone
        )
            return Picture(stone.Cover);
        if (
            board.Goals.IsOpen(Objective.Jelly)
            && Cells.FirstOrDefault(cell => CellLook.Of(cell.Code).JellyCount > 0) is { } jelly
        )
            return Picture(jelly.Jelly);
        return null;
    }

    /// <summary>Two passes of turning to and fro while it grows and shrinks.</summary>
    private IEnumerator<Wait> PointAt(SceneObject target)
    {
        (pointedAt, restDepth, restAngles) = (target, target.LocalPosition.Z, target.LocalAngles);
        target.LocalPosition = target.LocalPosition with { Z = PointingDepth };
        for (var pass = 0; pass < Passes; pass++)
        {
            pointing.Add(target.DoScale(1.2f, PulseTime));
            pointing.Add(target.DoScale(1, PulseTime).SetDelay(PulseTime + 0.1f));
            foreach (var angle in Turns)
            {
                pointing.Add(target.DoLocalRotate(angle, TurnTime).SetEase(Ease.Linear));
                yield return Wait.Seconds(TurnTime);
                if (target == null)
                    yield break;
            }
        }

        yield return Wait.Seconds(0.1f);
        LetGo();
    }

    private void EndPointing()
    {
        StopRoutine(nameof(PointAt));
        LetGo();
    }

    /// <summary>
    /// Gives back depth, angle and scale; the place belongs to the board, which may have moved the object.
    /// </summary>
    private void LetGo()
    {
        foreach (var tween in pointing)
            tween.Kill();
        pointing.Clear();
        if (pointedAt == null)
            return;
        pointedAt.LocalPosition = pointedAt.LocalPosition with { Z = restDepth };
        (pointedAt.LocalAngles, pointedAt.LocalScale) = (restAngles, Vector3.One);
        pointedAt = null;
    }

    private static SceneObject? FindOrdered(int order)
    {
        if (order is >= OrderId.Sweet1 and <= OrderId.Sweet7)
        {
            var name = "Candy_" + (order + 1).ToString(CultureInfo.InvariantCulture);
            return FindPiece(piece =>
                piece.IsKind(PieceKind.Sweet) && piece.Name.StartsWith(name, StringComparison.Ordinal)
            );
        }

        if (Order.Find(order) is not { } ordered)
            return null;
        return ordered.HintsSeek is { } kind
            ? FindPiece(piece => piece.IsKind(kind))
            : ordered.HintsFind?.Invoke(Board.Instance!);
    }

    private static SceneObject? FindPiece(Func<SceneObject, bool> wanted) =>
        Cells.FirstOrDefault(cell => cell.Piece != null && wanted(cell.Piece))?.Piece;

    private static SceneObject? Picture(BoardSprite? picture) => picture == null ? null : picture.Object;
}
