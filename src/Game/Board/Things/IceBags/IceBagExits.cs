using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The cells where <see cref="IceBags"/> leave the board. On each stands a machine, which packs them as gifts, except
/// where a teleport leads on.
/// </summary>
public sealed class IceBagExits : BoardThing
{
    /// <summary>The machine on the tile of an exit.</summary>
    internal const string Machine = "Fish_Trempoline2(Clone)";

    private readonly List<Cell> exits = [];

    internal void Read(LevelDocument document) =>
        exits.AddRange(Board.EntriesAndExits.ExitCells(document, "ColorDiamondExitCol"));

    internal bool AnyIn(int column) => exits.Exists(cell => cell.Column == column);

    internal void ShowMachines()
    {
        foreach (var cell in exits)
            if (!Board.Teleports.IsTeleportEntry(cell))
                AddPart(cell.Tile, "Prefabs/GamePlay/Fish_Trempoline2", Machine, new Vector3(0, -0.48f, -1));
    }

    internal static bool IsExit(Cell cell) => cell.Tile.Find(Machine) != null;
}
