using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lays a cover, such as a stone, over a cell in the middle of a level. The goals for jelly, stones and layer stacks
/// then ask for what has come with it, and no longer for the jelly that it replaces.
/// </summary>
public sealed class CoverPlacer : BoardThing
{
    /// <summary>
    /// Below the tile of a covered cell, a text with the code that the cell gets back when the cover breaks.
    /// </summary>
    internal const string FormerCode = "FormerBlockType";

    /// <param name="code">Of the cell under its cover, one of <see cref="CellCode"/>.</param>
    /// <param name="emptiesTrays">A tray that a counter leaves has no sweet on it.</param>
    internal void Place(Cell cell, int code, bool emptiesTrays)
    {
        var isTray = IsTray(code);
        // Drops come only as long as trays are asked for. Without them a tray would lie there for good.
        if (isTray && !IsOpen(Objective.Tray))
        {
            Board.Surprises.EnsureSweet(cell);
            return;
        }

        var hasSweet = isTray ? !emptiesTrays : StartSweets.StartsWithSweet(code);
        if (hasSweet)
            Board.Surprises.EnsureSweet(cell);
        else
            EmptyCell(cell);

        // The cover's code takes the place of the cell's own.
        if (ReplacesJelly(code))
            RemoveJelly(cell);
        else
            SaveCode(cell);
        CoverCell(cell, code);
    }

    /// <summary>Webs have the same code, but only <see cref="SpiderWebs"/> lays them.</summary>
    private static bool IsTray(int code) => code == CellCode.TrayOrWeb;

    /// <summary>
    /// Most covers have a code for each jelly below them, and bring that jelly with them. Under stacks and trays a cell
    /// keeps its own: it gets its old code back when they break.
    /// </summary>
    private static bool ReplacesJelly(int code) => !IsTray(code) && !CellCode.IsLayerStack(code);

    private void CoverCell(Cell cell, int code)
    {
        var look = Board.CellMaker.CoverCell(cell, code);
        Board.Jelly.AddLayers(look.JellyCount);
        Board.Stones.AddHits(look.Hits);
        if (look.Jelly is not null)
            Board.JellyBears.OnJellyAdded(cell);
        if (CellCode.IsLayerStack(code))
            Board.LayerStacks.RequireOneMore();
        if (CellCode.IsWired(code))
            ShowWired(cell.Piece!);
        else
            SweetBadge.Remove(cell.Piece);
    }

    private void EmptyCell(Cell cell)
    {
        var piece = cell.Piece;
        if (piece == null)
            return;
        cell.Piece = null;
        StartRoutine(RecyclePiece(piece));
        QueueFall(cell);
    }

    private void RemoveJelly(Cell cell)
    {
        ShowJelly(cell, null);
        var layers = CellLook.Of(cell.Code).JellyCount;
        if (layers == 0 || !cell.IsPlayable)
            return;
        Board.Jelly.AddLayers(-layers);
        Board.JellyBears.OnJellyCleared(cell);
    }

    private static void SaveCode(Cell cell)
    {
        Destroy(cell.Tile.Find(FormerCode));
        cell.Tile.AddHiddenNumber(FormerCode, cell.Code);
    }

    /// <summary>
    /// The cover of a cell is gone: gives the cell the code that was remembered. Without one, it is a plain cell now.
    /// </summary>
    internal static void RestoreCode(Cell cell)
    {
        cell.Code = cell.Tile.GetNumber(FormerCode) ?? CellCode.Plain;
        Destroy(cell.Tile.Find(FormerCode));
    }

    /// <summary>A sweet behind wires looks smaller and paler, until <see cref="Wires"/> are cut.</summary>
    internal static void ShowWired(SceneObject piece)
    {
        piece.LocalPosition = piece.LocalPosition with { Z = -1 };
        piece.LocalScale = new Vector3(new Vector2(PieceLook.ScaleUnderWire), 1);
        var picture = piece.Get<BoardSprite>();
        if (picture != null)
            picture.Color = picture.Color.WithAlpha(0.5f);
    }
}
