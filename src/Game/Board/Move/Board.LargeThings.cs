using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Objects that cover several cells, such as birds and popsicles: takes them away when nothing holds them any more.
/// </summary>
public partial class Board
{
    /// <summary>
    /// One was taken away in this step. It says so itself, with <see cref="PartOfBoard.NoteCleared"/>.
    /// </summary>
    private bool hasClearedLargeThing;

    /// <summary>The steps come in a fixed order; each is in the file of its thing.</summary>
    private IEnumerator<Wait> CollectFreedThings()
    {
        const float pauseAfterFall = 0.5f;
        hasClearedLargeThing = false;
        yield return StartRoutine(Birds.Collect());
        yield return StartRoutine(Cones.Collect());
        yield return StartRoutine(Rings.Collect());
        yield return StartRoutine(BigWorms.Collect());
        yield return StartRoutine(Popsicles.Collect());
        yield return StartRoutine(BigBombs.Collect());
        yield return StartRoutine(BigBombRings.Collect());
        yield return StartRoutine(Worms.Collect());
        if (!hasClearedLargeThing)
            yield break;

        GoalProgress.UpdateOrders();
        yield return StartRoutine(ClearQueuedCells());
        yield return StartRoutine(LetPiecesFall(finishMove: false));
        yield return Wait.Seconds(pauseAfterFall);
    }

    // ---- What they share ----

    /// <summary>
    /// Hangs an object on the first of its cells, in the middle of its shape and as near as the covers of cells.
    /// </summary>
    private SceneObject? SpawnLargeThing(string template, string name, Cell first, (int Row, int Column)[] shape)
    {
        var made = AddPart(first.Tile, "Prefabs/GamePlay/" + template, name, Vector3.Zero);
        if (made == null)
            return null;
        var middle = new Vector3(shape.Max(cell => cell.Column), -shape.Max(cell => cell.Row), 0) / 2 * CellSize;
        made.LocalPosition = middle with { Z = first.Cover!.Object.LocalPosition.Z };
        return made;
    }

    /// <summary>The middle of an object, in front of everything on the board.</summary>
    internal static Vector3 CentreOf(List<Cell> cells)
    {
        var (first, last) = (cells[0].Tile.Position, cells[0].Tile.Position);
        foreach (var cell in cells)
            (first, last) = (Vector3.Min(first, cell.Tile.Position), Vector3.Max(last, cell.Tile.Position));
        return ((first + last) / 2) with { Z = -7.5f };
    }

    /// <summary>Gives the cells of an object back to the board.</summary>
    private void FreeCells(List<Cell> cells, int code)
    {
        foreach (var cell in cells)
        {
            cell.Piece = null;
            ShowJelly(cell, null);
            cell.Code = code;
            NoteChanged(cell);
        }
    }

    /// <summary>An object has flown to its goal: the icon there is seen to drop into its place.</summary>
    internal IEnumerator<Wait> DropOntoGoal(FlightArrival landed)
    {
        Destroy(landed.FlyingCopy);
        if (landed.Target is not { } icon || icon == null)
            yield break;
        if (icon.Get<ImageView>() is { } image)
            image.Color = Color.White;
        const float dropHeight = 0.3f,
            dropTime = 0.3f;
        var place = icon.LocalPosition;
        icon.Position += new Vector3(0, dropHeight, 0);
        icon.DoLocalMove(place, dropTime).SetEase(Ease.OutExpo);
        yield return Wait.Seconds(dropTime);
        GoalFlights.ShowArrival(landed, GoalFlights.IconHit);
    }
}
