using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Webs lie over cells that spiders have left. One hit tears them. A cell under a web has the code of a tray, but is
/// not registered as one.
/// </summary>
public sealed partial class Spiders
{
    /// <summary>
    /// Forms of webs by their number in levels: one cell, two by two, two beside each other, two above each other.
    /// </summary>
    private const int SingleWeb = 0,
        SquareWeb = 1,
        WideWeb = 3,
        TallWeb = 5;

    internal static readonly int[] Webs = [SingleWeb, SquareWeb, WideWeb, TallWeb];

    /// <summary>Spins a web over a cell that a spider has left, and over cells to its right and below.</summary>
    /// <param name="form">One of <see cref="Webs"/>. Any other number leaves no web.</param>
    internal void SpinWebs(Cell ownCell, int form)
    {
        Board.Surprises.EnsureSweet(ownCell);
        if (!Webs.Contains(form))
            return;
        if (SpiderSounds.Instance != null)
            StartClip(SpiderSounds.Instance.WebRelease, 0.7f);
        foreach (var cell in CellsOfWeb(ownCell, form))
        {
            if (cell is null)
                continue;
            var isSpun = CanSpinOver(cell);
            if (isSpun)
                SpinWeb(cell);
            if (isSpun || form == SingleWeb)
                ShowSpinning(cell);
        }
    }

    private static List<Cell?> CellsOfWeb(Cell upperLeft, int form) =>
        form switch
        {
            SquareWeb => [upperLeft, upperLeft.Right, upperLeft.Down, upperLeft.DownRight],
            WideWeb => [upperLeft, upperLeft.Right],
            TallWeb => [upperLeft, upperLeft.Down],
            _ => [upperLeft],
        };

    private bool CanSpinOver(Cell cell) =>
        cell.IsPlayable
        && !Board.Birds.HaveCell(cell)
        && !Board.BigWorms.AreOn(cell)
        && !Board.Rings.AreOn(cell)
        && !Board.BigBombs.AreOn(cell)
        && (cell.Piece == null || !Trait.KeepsWebsOff.Has(cell.Piece.Kind()));

    /// <summary>A cell under a web has the code of a tray, which is no tray as it isn't registered as one.</summary>
    private void SpinWeb(Cell cell)
    {
        var cover = cell.Cover!;
        // TearWeb gives the cell this code back.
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

    /// <summary>One hit on a cell with the code of a tray.</summary>
    internal void TearWeb(Cell cell)
    {
        if (Board.Trays.TraysToFill.Contains(cell.Tile))
            return;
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
