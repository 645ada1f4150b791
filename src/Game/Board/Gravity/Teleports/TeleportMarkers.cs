using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Puts the rings of teleports on the board, through which things are seen to fall.</summary>
internal static class TeleportMarkers
{
    /// <summary>
    /// Colours of the lamps on the rings. All those of one chain have the same, so that players see what belongs
    /// together.
    /// </summary>
    private static readonly Color[] Lamps =
    [
        .. "#ff5a5a #ffe14d #4d9dff #5fd94a #ff7ac8 #ff9a2e #35d6c9 #b07bff #ffffff".Split(' ').Select(Color.Parse),
    ];

    /// <param name="number">Of the chain, from 0 on. It gives the colour.</param>
    internal static void Add(TeleportChain chain, int number)
    {
        var lamp = Lamps[number % Lamps.Length];
        foreach (var teleport in chain.Teleports)
        {
            Add(teleport.Entry, isEntry: true, lamp);
            Add(teleport.Exit, isEntry: false, lamp);
        }
    }

    private static void Add(Cell cell, bool isEntry, Color lamp)
    {
        const float depth = -0.075f;

        // From the middle of the cell to its edge: exits are at the upper one, entries at the lower one.
        const float edgeHeight = 0.45f;
        var template = isEntry ? "Prefabs/GamePlay/TeleportIn" : "Prefabs/GamePlay/TeleportOut";
        var marker = Templates.Load(template)?.Spawn(cell.Tile);
        if (marker == null)
            return;
        marker.Name = "teleport";
        marker.LocalScale = Vector3.One;
        marker.LocalPosition = new Vector3(0, isEntry ? -edgeHeight : edgeHeight, depth);
        marker.Require("lamp").Require<SpriteView>().Color = lamp;
    }
}
