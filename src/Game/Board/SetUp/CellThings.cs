using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Adds what some cells have besides their two pictures: the parts of a cloud or a tray, a wire, a hole that hides what
/// falls past it.
/// </summary>
public sealed class CellThings : PartOfBoard
{
    /// <summary>The picture of covers that are not seen. Any would do.</summary>
    private const string NoPicture = "stick";

    /// <summary>Stones of two layers and of one begin here, on cells with and without a sweet.</summary>
    private const int FirstLowStone = 9,
        FirstVacantLowStone = 27;

    /// <summary>The sound sets of what lies on cells, by the first and the last code of these cells.</summary>
    private static readonly (int First, int Last, string Sounds)[] CellSounds =
    [
        (FirstLowStone, CellCode.LastStone, "CakeDishSounds"),
        (FirstVacantLowStone, CellCode.LastVacantStone, "CakeDishSounds"),
        (CellCode.FirstLayerStack, CellCode.LastLayerStack, "4LayerSounds"),
        (CellCode.FirstVacantLayerStack, CellCode.FirstVacantLayerStack, "4LayerSounds"),
        (CellCode.TrayOrWeb, CellCode.TrayOrWeb, "EggTraySounds"), (CellCode.FirstCloud, CellCode.LastCloud, "3LayerSounds"),
        (CellCode.FrozenFruit, CellCode.FrozenFruit, "FrozenFruitSounds"),
    ];

    internal void LoadSounds(int code)
    {
        foreach (var (first, last, sounds) in CellSounds)
            if (code >= first && code <= last)
                Board.BoardSounds.LoadSoundSet(sounds);
    }

    /// <summary>
    /// Adds what the code of a cell means besides its two pictures, and tells the rules that care for it.
    /// </summary>
    internal void Add(int code, Cell cell)
    {
        switch (code)
        {
            case CellCode.Hole or CellCode.HoleWithoutFrame:
                AddHole(cell);
                break;
            case CellCode.ChocolateFactory:
                Board.SpreadJams.AddFactory(cell);
                break;
            case var _ when CellCode.IsLayerStack(code):
                LayerStacks.AddStack(cell, code);
                break;
            case var _ when CellCode.IsSpreadJam(code):
                Board.SpreadJams.AddJam(cell);
                break;
            case var _ when CellCode.IsWired(code):
                AddWire(cell);
                break;
            case CellCode.TrayOrWeb:
                Board.Trays.AddTray(cell);
                break;
            case var _ when CellCode.IsCloud(code):
                Clouds.AddCloud(cell, size: code - CellCode.FirstCloud + 1);
                break;
            case CellCode.StarExit:
                cell.Cover!.SetSprite("plate");
                AddPart(cell.Tile, "delicious-mode-character", "delicious-mode-character", new Vector3(0, -0.5f, -1));
                break;
            case CellCode.FrozenFruit:
                FrozenFruits.AddFruit(cell);
                break;
        }
    }

    /// <summary>A mask hides what falls past the hole.</summary>
    private static void AddHole(Cell cell)
    {
        cell.Cover!.SetSprite(NoPicture);
        var mask = AddPart(cell.Tile, "Prefabs/GamePlay/MaskingForSpace", "maskObj", new Vector3(0, 0.05f, -0.01f));
        if (mask != null)
            mask.LocalScale = new Vector3(CellSize, CellSize, 0.25f);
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
        cover.SetSprite(NoPicture);
        cover.Enabled = false;
        cover.Object.SetActive(true);
        return cover.Object;
    }
}
