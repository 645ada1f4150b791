using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Webs lie over cells that <see cref="Spiders"/> have left. One hit tears them. The cells have the same code as those
/// with <see cref="Trays"/>.
/// </summary>
public sealed class SpiderWebs : ThingOnBoard
{
    /// <summary>
    /// Forms of webs by their number in levels: one cell, two by two, two beside each other, two above each other. With
    /// 2 and 4 a spider leaves no web.
    /// </summary>
    private const int SingleWeb = 0,
        SquareWeb = 1,
        WideWeb = 3,
        TallWeb = 5;

    internal static readonly int[] Forms = [SingleWeb, SquareWeb, WideWeb, TallWeb];

    /// <summary>Spins a web over a cell that a spider has left, and over cells to its right and below.</summary>
    /// <param name="form">One of <see cref="Forms"/>, or a number for no web.</param>
    internal void Spin(Cell ownCell, int form)
    {
        Board.Surprises.EnsureSweet(ownCell);
        if (!Forms.Contains(form))
            return;
        if (SpiderSounds.Instance != null)
            StartClip(SpiderSounds.Instance.WebRelease, 0.7f);
        foreach (var cell in CellsOfWeb(ownCell, form))
        {
            var canSpin = CanSpinOver(cell);
            if (canSpin)
                Cover(cell);
            // A single web is seen to be spun even where none can stay.
            if (canSpin || form == SingleWeb)
                ShowSpinning(cell);
        }
    }

    /// <summary>The cells of a web, without those beyond the edge of the board.</summary>
    private static IEnumerable<Cell> CellsOfWeb(Cell upperLeft, int form)
    {
        Cell?[] cells = form switch
        {
            SquareWeb => [upperLeft, upperLeft.Right, upperLeft.Down, upperLeft.DownRight],
            WideWeb => [upperLeft, upperLeft.Right],
            TallWeb => [upperLeft, upperLeft.Down],
            _ => [upperLeft],
        };
        return cells.OfType<Cell>();
    }

    private bool CanSpinOver(Cell cell) =>
        cell.IsPlayable
        && !Board.Birds.AreOn(cell)
        && !Board.BigWorms.AreOn(cell)
        && !Board.Rings.AreOn(cell)
        && !Board.BigBombs.AreOn(cell)
        && (cell.Piece == null || !Trait.KeepsWebsOff.Has(cell.Piece.Kind()));

    private void Cover(Cell cell)
    {
        var cover = cell.Cover!;
        // The tag remembers the code of the cell, for Tear.
        cover.Object.Tag = Digits(cell.Code);
        cover.SetSprite("1_box");
        cell.Code = CellCode.TrayOrWeb;
        StartRoutine(ShowWeb(cell));
    }

    private static void ShowSpinning(Cell cell)
    {
        const string folder = "Particles/Prefabs/new updates - may-2016/";
        var root = LevelController.Instance!.BoardRoot!;
        var web = Templates.Load(folder + "spider_web_animation-Single")?.Spawn(root);
        if (web == null)
            return;
        web.Position = cell.Tile.Position with { Z = cell.Cover!.Object.Position.Z - 0.1f };
        var spray = Templates.Load(folder + "spider_web_create")?.Spawn(root);
        if (spray == null)
            return;
        spray.Position = web.Position - new Vector3(0, 0, 0.15f);
        spray.LocalAngle = 270;
    }

    /// <summary>A web that was torn at once is never seen.</summary>
    private IEnumerator<Wait> ShowWeb(Cell cell)
    {
        yield return Wait.Seconds(0.7f);
        if (cell.Code != CellCode.TrayOrWeb || cell.Cover is not { } web)
            yield break;
        web.Color = Color.White;
        web.Object.SetActive(true);
    }

    /// <summary>A hit tears the web over a cell, which gets back the code that it had before.</summary>
    internal void Tear(Cell cell)
    {
        HideCover(cell);
        var cover = cell.Cover!;
        cover.FlipX = cover.FlipY = false;
        cell.Code = cover.Object.Tag.ToIntOrDefault(CellCode.Plain);
        cover.Object.Tag = SceneObject.NoTag;
        if (SpiderSounds.Instance != null)
            StartClip(SpiderSounds.Instance.WebBreak);
        EffectOver(cell, "spider_web_break", 1.1f);
    }
}
