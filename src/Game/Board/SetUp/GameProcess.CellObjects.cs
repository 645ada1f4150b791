/*
 * Hangs extra objects on a cell according to its code, and loads the sounds that the code needs.
 * PlaceCell and CoverCell call LoadCellSounds first; Dress then shows the pictures and calls
 * AddToCell last, so the helpers here can replace or move a cover that is already set. A cell
 * hidden by a larger object gets its sounds but no extras. What AddObject spawns hangs below the
 * given parent and is placed relative to it.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What some cells carry besides their pictures: stacks of layers, jam, wires, trays, clouds, fruit in ice.</summary>
public partial class GameProcess
{
    private const string CellTemplates = "Prefabs/GamePlay/";

    /// <summary>Sound sets that cells need: first and last code.</summary>
    private static readonly (int First, int Last, string Sounds)[] CellSounds =
    [
        (9, 14, "CakeDishSounds"), (27, 32, "CakeDishSounds"), (15, 17, "4LayerSounds"), (33, 33, "4LayerSounds"),
        (CellCode.Tray, CellCode.Tray, "EggTraySounds"), (CellCode.FirstCloud, CellCode.LastCloud, "3LayerSounds"),
        (CellCode.FrozenFruit, CellCode.FrozenFruit, "FrozenFruitSounds"),
    ];

    private static void LoadCellSounds(int code)
    {
        // Both ends of a range count, and the loop goes on after a hit, so a code in two ranges
        // loads both sets. Code 14 still falls in the first range, 15 in the third.
        foreach (var (first, last, sounds) in CellSounds)
            if (code >= first && code <= last) GamePlay.instance!.BoardSounds.LoadSoundPrefeb(sounds);
    }

    /// <summary>
    /// Takes the code and not the cell's type, because PlaceCell gives frozen fruit the type of a
    /// stone. A code without a case adds nothing.
    /// </summary>
    private static void AddToCell(BlockManager cell, int code)
    {
        switch (code)
        {
            case CellCode.Hole or CellCode.HoleWithoutFrame:
                AddHole(cell);
                break;
            case CellCode.ChocolateFactory:
                GamePlay.instance!.SpreadJams.Add(cell);
                break;
            case var _ when CellCode.IsSixLayer(code):
                // AddStack gets the index of the code in Stacks, not the code itself.
                AddStack(cell, Array.FindIndex(Stacks, stack => stack.Code == code));
                break;
            case var _ when CellCode.IsSpreadJam(code):
                AddJam(cell);
                break;
            case >= CellCode.FirstWired and <= CellCode.LastWired:
                AddWire(cell);
                break;
            case CellCode.Tray:
                AddTray(cell);
                break;
            case >= CellCode.FirstCloud and <= CellCode.LastCloud:
                // Clouds count from 1: FirstCloud gives 1, the code after it 2.
                AddCloud(cell, code - CellCode.FirstCloud + 1);
                break;
            case CellCode.StarExit:
                cell._BlockOuterSprite!.SetSprite("plate");
                AddObject("delicious-mode-character", cell._Block, "delicious-mode-character", new Vector3(0, -0.5f, -1));
                break;
            case CellCode.FrozenFruit:
                AddFruit(cell);
                break;
        }
    }

    /// <summary>What falls past a hole is not seen there.</summary>
    private static void AddHole(BlockManager cell)
    {
        cell._BlockOuterSprite!.SetSprite("stick");
        var mask = AddObject(CellTemplates + "MaskingForSpace", cell._Block, "maskObj", new Vector3(0, 0.05f, -0.01f));
        if (mask != null) mask.LocalScale = new Vector3(0.79f, 0.79f, 0.25f);
    }

    private static void AddWire(BlockManager cell)
    {
        var cover = cell._BlockOuterSprite!.Object;
        cover.LocalPosition = cover.LocalPosition with { Z = -1.6f };
        var wire = AddObject(CellTemplates + "wire_candy_white_new", cell._Block, "WireCandyParticle", new Vector3(0, 0, -1));
        if (wire != null) wire.SetActive(false);
    }

    /// <summary>The cover itself is not seen, only what hangs below it.</summary>
    private static SceneObject HideBehind(BlockManager cell)
    {
        var cover = cell._BlockOuterSprite!;
        cover.SetSprite("stick");
        // Only the sprite is switched off. The object has to be active for its children to show,
        // and Show activates it only for a look with a cover picture.
        cover.Enabled = false;
        cover.Object.SetActive(true);
        return cover.Object;
    }

    /// <summary>
    /// Gives null when the template cannot be loaded, so callers check the result before they scale
    /// it or switch it off.
    /// </summary>
    private static SceneObject? AddObject(string template, SceneObject parent, string name, Vector3 place)
    {
        var made = Templates.Load(template)?.Spawn(parent);
        if (made == null) return null;
        made.Name = name;
        made.LocalPosition = place;
        return made;
    }
}
