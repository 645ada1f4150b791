using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Collects the objects of several cells that have become free.</summary>
public partial class GamePlay
{
    /// <summary>Raised by the steps below for each object that they take away.</summary>
    private int clearedLargeObjects;

    /// <summary>The steps come in a fixed order; each is in the file of its thing.</summary>
    private IEnumerator<Wait> checkForPrincessObjectiveCompletion()
    {
        clearedLargeObjects = 0;
        yield return StartRoutine(Birds.Collect());
        yield return StartRoutine(Cones.Collect());
        yield return StartRoutine(Rings.Collect());
        yield return StartRoutine(BigWorms.Collect());
        yield return StartRoutine(Popsicles.Collect());
        yield return StartRoutine(BigBombs.Collect());
        yield return StartRoutine(BigBombRings.Collect());
        yield return StartRoutine(Worms.Collect());
        if (clearedLargeObjects == 0) yield break;

        Goals.UpdateOrders();
        yield return StartRoutine(UpdateMatchBlocks());
        yield return StartRoutine(CheckAllAffectedColumns(false));
        yield return Wait.Seconds(0.5f);
    }

    // ---- What they share ----

    /// <summary>Hangs an object on the first of its cells, in the middle of its shape and as near as the covers of cells.</summary>
    private SceneObject? SpawnLargeObject(string template, string name, BlockManager first, (int Row, int Column)[] shape)
    {
        var made = AddPart(first._Block, "Prefabs/GamePlay/" + template, name, Vector3.Zero);
        if (made == null) return null;
        var middle = new Vector3(shape.Max(cell => cell.Column), -shape.Max(cell => cell.Row), 0) / 2 * ObjectBaseScale;
        made.LocalPosition = middle with { Z = first._BlockOuterSprite!.Object.LocalPosition.Z };
        return made;
    }

    /// <summary>Gives the cells of an object back to the board.</summary>
    private void FreeCells(List<BlockManager> cells, int code)
    {
        foreach (var cell in cells)
        {
            cell._Candy = null;
            ShowJelly(cell, null);
            cell._BlockType = code;
            NoteChanged(cell);
        }
    }

    /// <summary>What has flown to a goal falls into its place there.</summary>
    internal IEnumerator<Wait> DropOntoGoal(collectCandyComplete ccc)
    {
        Destroy(ccc.candySmall);
        if (ccc.targetObj is not { } icon || icon == null) yield break;
        if (icon.Get<ImageView>() is { } image) image.Color = Color.White;
        var place = icon.LocalPosition;
        icon.Position += new Vector3(0, 0.3f, 0);
        icon.DoLocalMove(place, 0.3f).SetEase(Ease.OutExpo);
        yield return Wait.Seconds(0.3f);
        GoalFlights.ShowArrival(ccc, GoalFlights.IconHit);
    }
}
