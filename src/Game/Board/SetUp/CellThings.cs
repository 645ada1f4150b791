using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Adds what some cells have besides their two pictures: the parts of a cloud or a tray, a wire, a hole that hides what
/// falls past it.
/// </summary>
public sealed class CellThings : BoardPart
{
    /// <summary>Adds what a cell of this code has, or lets the thing do so that lies there.</summary>
    internal void Add(int code, Cell cell)
    {
        if (CellCode.IsHole(code))
            AddHole(cell);
        else if (CellCode.IsLayerStack(code))
            LayerStacks.AddStack(cell);
        else if (CellCode.IsSpreadJam(code))
            Board.SpreadJams.AddJam(cell);
        else if (CellCode.IsWired(code))
            AddWire(cell);
        else if (CellCode.IsCloud(code))
            Clouds.AddCloud(cell, size: code - CellCode.FirstCloud + 1);
        else
            AddSingle(code, cell);
    }

    /// <summary>For things that have only one code.</summary>
    private void AddSingle(int code, Cell cell)
    {
        switch (code)
        {
            case CellCode.ChocolateFactory:
                Board.SpreadJams.AddFactory(cell);
                break;
            case CellCode.TrayOrWeb:
                Board.Trays.AddTray(cell);
                break;
            case CellCode.StarExit:
                AddStarExit(cell);
                break;
            case CellCode.FrozenFruit:
                FrozenFruits.AddFruit(cell);
                break;
        }
    }

    /// <summary>A mask hides what falls past the hole.</summary>
    private static void AddHole(Cell cell)
    {
        var mask = AddPart(cell.Tile, "Prefabs/GamePlay/MaskingForSpace", "maskObj", new Vector3(0, 0.05f, -0.01f));
        if (mask != null)
            mask.LocalScale = new Vector3(CellSize, CellSize, 0.25f);
    }

    /// <summary>A plate with a character on it.</summary>
    private static void AddStarExit(Cell cell)
    {
        const string character = "delicious-mode-character";
        cell.Cover!.SetSprite("plate");
        AddPart(cell.Tile, character, name: character, place: new Vector3(0, -0.5f, -1));
    }

    private static void AddWire(Cell cell)
    {
        var cover = cell.Cover!.Object;
        cover.LocalPosition = cover.LocalPosition with { Z = -1.6f };
        var wire = AddPart(
            cell.Tile,
            "Prefabs/GamePlay/wire_candy_white_new",
            "WireCandyParticle",
            new Vector3(0, 0, -1)
        );
        // Seen only when the wire breaks.
        if (wire != null)
            wire.SetActive(false);
    }

    /// <summary>For things that are drawn by parts: these hang below the cover, which is not seen itself.</summary>
    internal static SceneObject UseCoverAsHolder(Cell cell)
    {
        var cover = cell.Cover!;
        cover.Enabled = false;
        cover.Object.SetActive(true);
        return cover.Object;
    }
}
