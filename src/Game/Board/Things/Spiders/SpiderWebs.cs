using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Webs lie over cells that <see cref="Spiders"/> have left. One hit tears them.
/// </summary>
/// <remarks>The cells have the same code as <see cref="Trays"/>. <see cref="LayerHits"/> tells the two apart.</remarks>
public sealed class SpiderWebs : BoardThing
{
    private const int SingleWeb = 0;

    /// <summary>
    /// The cells of a web, by the number of its form in levels. "#" is a cell, and the first one is that which the
    /// spider has left. With any other number it leaves no web.
    /// </summary>
    private static readonly Dictionary<int, (int Row, int Column)[]> Webs = new()
    {
        [SingleWeb] = CellShapes.ParseShape("#"),
        [1] = CellShapes.ParseShape("##", "##"),
        [3] = CellShapes.ParseShape("##"),
        [5] = CellShapes.ParseShape("#", "#"),
    };

    internal static readonly int[] Forms = [.. Webs.Keys];

    /// <summary>Spins a web over a cell that a spider has left. Most forms also cover cells beside it.</summary>
    /// <param name="form">One of <see cref="Forms"/>, or a number for no web.</param>
    internal void Spin(Cell spiderCell, int form)
    {
        Board.Surprises.EnsureSweet(spiderCell);
        if (!Webs.TryGetValue(form, out var web))
            return;
        if (SpiderSounds.Instance != null)
            PlaySound(SpiderSounds.Instance.WebRelease, 0.7f);
        foreach (var cell in CellsOfWeb(spiderCell, web))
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
    private IEnumerable<Cell> CellsOfWeb(Cell upperLeft, (int Row, int Column)[] web) =>
        web.Select(cell => Grid.CellAt(upperLeft.Row + cell.Row, upperLeft.Column + cell.Column)).OfType<Cell>();

    private bool CanSpinOver(Cell cell) =>
        cell.IsPlayable
        && !Board.Birds.AnyOn(cell)
        && !Board.BigWorms.AnyOn(cell)
        && !Board.CakeBoxes.AnyOn(cell)
        && !Board.BigBombs.AnyOn(cell)
        && (cell.Piece == null || !Trait.BlocksWebs.Has(cell.Piece.Kind()));

    private void Cover(Cell cell)
    {
        var cover = cell.Cover!;
        // Tear gives the cell this code back.
        cover.Object.Tag = FormatNumber(cell.Code);
        cover.SetSprite("1_box");
        cell.Code = CellCode.TrayOrWeb;
        StartRoutine(ShowWeb(cell));
    }

    private static void ShowSpinning(Cell cell)
    {
        const string folder = "Particles/Prefabs/new updates - may-2016/";
        var root = LevelController.Instance!.BoardRoot!;
        var inFrontOfCover = cell.Tile.Position with { Z = cell.Cover!.Object.Position.Z - 0.1f };
        var web = Templates.Load(folder + "spider_web_animation-Single")?.Spawn(root);
        if (web != null)
            web.Position = inFrontOfCover;

        var spray = Templates.Load(folder + "spider_web_create")?.Spawn(root);
        if (spray == null)
            return;
        spray.Position = inFrontOfCover - new Vector3(0, 0, 0.15f);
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
            PlaySound(SpiderSounds.Instance.WebBreak);
        SpawnEffectOver(cell, "spider_web_break", 1.1f);
    }
}
