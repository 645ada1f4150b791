using System.Numerics;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What a hit does to a cell that nothing covers: it takes one layer of <see cref="Jelly"/>, if there is any.
/// </summary>
/// <remarks>
/// A cell may be vacant when it is hit. The next fall brings a sweet, so afterwards it has the code of a cell with one.
/// </remarks>
public sealed class JellyHits : BoardThing
{
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForLayer = 500;

    internal void Hit(Cell cell)
    {
        // The paper over hidden objects has the codes of jelly, and takes the hit instead. So do the tubes of worms,
        // but only where no sweet lies over them.
        if (Board.HiddenObjects.TearCover(cell) || Board.Worms.HitOpenTube(cell))
            return;
        switch (cell.Code)
        {
            case CellCode.StrongJelly or CellCode.VacantStrongJelly:
                cell.Code = CellCode.Jelly;
                ShowSecondLayer(cell);
                SpawnEffectOver(cell, "layer_2", 1);
                CountLayer(BoardClips.Instance.DoubleJellyBreak);
                break;
            case CellCode.Jelly or CellCode.VacantJelly:
                ClearLastLayer(cell);
                break;
            // Only a plain cell is left, which may be vacant.
            default:
                cell.Code = CellCode.Plain;
                break;
        }
    }

    /// <summary>Of a worm's tube, the second layer is the wrapping.</summary>
    private void ShowSecondLayer(Cell cell)
    {
        if (Board.Worms.AnyOn(cell))
            WormTube.ShowWrapping(cell.Jelly!);
        else
            ShowJelly(cell, CellLook.OneJelly);
    }

    /// <summary>The last layer over a bear does not count for the goal. The bear itself is seen instead.</summary>
    private void ClearLastLayer(Cell cell)
    {
        var isVacant = cell.Code == CellCode.VacantJelly;
        var hidesBear = Board.JellyBears.HasJellyOn(cell);
        MakePlain(cell);
        if (!hidesBear)
        {
            SpawnEffectOver(cell, "oneLayer-1", 1);
            CountLayer(BoardClips.Instance.SingleJellyBreak);
        }
        else if (isVacant)
            ShowBear(cell);
    }

    private void CountLayer(string sound)
    {
        PlaySound(sound);
        Board.Jelly.AddLayers(-1);
        AddPoints(PointsForLayer);
    }

    /// <summary>Nothing is left of the jelly on a cell.</summary>
    internal void MakePlain(Cell cell)
    {
        cell.Code = CellCode.Plain;
        ShowJelly(cell, null);
        Board.JellyBears.OnJellyCleared(cell);
    }

    /// <summary>Where no sweet lies over it, the part of a bear is seen as soon as its jelly is gone.</summary>
    private static void ShowBear(Cell cell)
    {
        if (cell.Tile.Find("bears") is { } part)
            part.LocalPosition = new Vector3(0, 0, -0.001f);
    }
}
