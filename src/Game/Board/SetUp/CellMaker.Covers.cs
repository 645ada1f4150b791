/*
 * Gives a cell the extra parts and sounds that its code calls for. AddToCell picks one case by
 * code and either hands the cell to the keeper of that thing, such as the trays or spread jams, or
 * builds the part here from a template. The cell must have its tile by then, and for holes, wires
 * and the star exit its cover too. A missing template leaves the cell without that part instead of
 * stopping the level.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What some cells carry besides their pictures.</summary>
public sealed partial class CellMaker
{
    internal const string CellTemplates = "Prefabs/GamePlay/";

    /// <summary>Sound sets that cells need: first and last code.</summary>
    private static readonly (int First, int Last, string Sounds)[] CellSounds =
    [
        (9, 14, "CakeDishSounds"), (27, 32, "CakeDishSounds"), (15, 17, "4LayerSounds"), (33, 33, "4LayerSounds"),
        (CellCode.Tray, CellCode.Tray, "EggTraySounds"), (CellCode.FirstCloud, CellCode.LastCloud, "3LayerSounds"),
        (CellCode.FrozenFruit, CellCode.FrozenFruit, "FrozenFruitSounds"),
    ];

    private void LoadCellSounds(int code)
    {
        // Both ends of a range count: 32 loads the cake dish sounds, 33 the four-layer ones. The
        // search goes on after a match, so a code in two ranges would load both sets.
        foreach (var (first, last, sounds) in CellSounds)
            if (code >= first && code <= last) Board.BoardSounds.LoadSoundSet(sounds);
    }

    /// <summary>
    /// The first case that fits wins, so order matters wherever two tests could accept the same
    /// code. A code that fits none adds nothing.
    /// </summary>
    private void AddToCell(Cell cell, int code)
    {
        switch (code)
        {
            case CellCode.Hole or CellCode.HoleWithoutFrame:
                AddHole(cell);
                break;
            case CellCode.ChocolateFactory:
                Board.SpreadJams.Add(cell);
                break;
            case var _ when CellCode.IsLayerStack(code):
                LayerStacks.AddStack(cell, code);
                break;
            case var _ when CellCode.IsSpreadJam(code):
                Board.SpreadJams.AddJam(cell);
                break;
            case >= CellCode.FirstWired and <= CellCode.LastWired:
                AddWire(cell);
                break;
            case CellCode.Tray:
                Board.Trays.AddTray(cell);
                break;
            case >= CellCode.FirstCloud and <= CellCode.LastCloud:
                // Turns the code into a number from 1: the first cloud code gives 1, the next one
                // 2.
                Clouds.AddCloud(cell, code - CellCode.FirstCloud + 1);
                break;
            case CellCode.StarExit:
                cell.Cover!.SetSprite("plate");
                AddObject("delicious-mode-character", cell.Tile, "delicious-mode-character", new Vector3(0, -0.5f, -1));
                break;
            case CellCode.FrozenFruit:
                FrozenFruits.AddFruit(cell);
                break;
        }
    }

    /// <summary>What falls past a hole is not seen there.</summary>
    private static void AddHole(Cell cell)
    {
        cell.Cover!.SetSprite("stick");
        var mask = AddObject(CellTemplates + "MaskingForSpace", cell.Tile, "maskObj", new Vector3(0, 0.05f, -0.01f));
        if (mask != null) mask.LocalScale = new Vector3(0.79f, 0.79f, 0.25f);
    }

    private static void AddWire(Cell cell)
    {
        var cover = cell.Cover!.Object;
        // Only the depth changes, which puts the cover at -1.6 while the wire lies at -1.
        cover.LocalPosition = cover.LocalPosition with { Z = -1.6f };
        var wire = AddObject(CellTemplates + "wire_candy_white_new", cell.Tile, "WireCandyParticle", new Vector3(0, 0, -1));
        if (wire != null) wire.SetActive(false);
    }

    /// <summary>The cover itself is not seen, only what hangs below it.</summary>
    internal static SceneObject UseCoverAsHolder(Cell cell)
    {
        var cover = cell.Cover!;
        cover.SetSprite("stick");
        // Switches off the picture alone; the object stays active for the sake of what hangs below
        // it.
        cover.Enabled = false;
        cover.Object.SetActive(true);
        return cover.Object;
    }

    /// <summary>
    /// The place is relative to the parent. Returns null if nothing could be made, so callers check
    /// before they change the result.
    /// </summary>
    internal static SceneObject? AddObject(string template, SceneObject parent, string name, Vector3 place)
    {
        var made = Templates.Load(template)?.Spawn(parent);
        if (made == null) return null;
        made.Name = name;
        made.LocalPosition = place;
        return made;
    }

    internal static SceneObject? AddMark(string template, Cell cell, string? name, Vector3 place)
    {
        var mark = Templates.Load(template)?.Spawn(cell.Tile);
        if (mark == null) return null;
        // Without a name, the mark keeps the one it was spawned with.
        if (name is not null) mark.Name = name;
        mark.LocalPosition = place;
        return mark;
    }
}
