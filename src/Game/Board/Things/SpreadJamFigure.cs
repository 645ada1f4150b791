using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Shows the jam on a cell (<see cref="SpreadJams"/>). Its figure is a part of the cell's cover.</summary>
internal static class SpreadJamFigure
{
    private const string FigureName = "spreadJam";

    internal static void AddTo(Cell cell)
    {
        var jam = AddPart(
            CellThings.UseCoverAsHolder(cell),
            "GamePlay/Cloude_Spread",
            FigureName,
            new Vector3(0, 0, -0.01f)
        );
        if (jam == null)
            return;
        // One of two by chance, so that not all cells look alike.
        var pattern = jam.Find("pattern_" + FormatNumber(Chance.Range(1, 3)));
        if (pattern != null)
            pattern.SetActive(true);
        jam.SetActive(true);
    }

    internal static void RemoveFrom(Cell cell)
    {
        var cover = cell.Cover;
        if (cover == null)
            return;
        // It was off while the cover only held the jam.
        cover.Enabled = true;
        EngineObject.Destroy(cover.Object.Find(FigureName));
        cover.Object.SetActive(false);
    }

    /// <summary>Lets the new jam come out from under the old one. For the rules it lies there already.</summary>
    internal static void CreepFrom(Cell oldJam, Cell newJam)
    {
        const float time = 0.4f;
        var look = newJam.Cover!.Object.Find(FigureName);
        if (look == null)
            return;
        var start = oldJam.Tile.LocalPosition - newJam.Tile.LocalPosition + Vector3.UnitZ * 0.01f;
        Tween.MoveFrom(
            look,
            new TweenArgs
            {
                Position = start,
                IsLocal = true,
                Time = time,
                Ease = Ease.InOutSine,
            }
        );
        Tween.ScaleFrom(
            look,
            new TweenArgs
            {
                Scale = new Vector3(0.6f, 0.6f, 1),
                Time = time,
                Ease = Ease.InOutSine,
            }
        );
    }
}
