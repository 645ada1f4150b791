using System.Numerics;

namespace Pelloria.Game;

/// <summary>Darkens the board of a level while something above it has the player's attention.</summary>
/// <param name="screen">Its template has the dark layer.</param>
internal sealed class BoardShade(LevelScreen screen)
{
    /// <summary>Seconds in which the board grows dark as a rule.</summary>
    internal const float DarkeningTime = 0.2f;

    /// <summary>If the board is dark already, it stays so.</summary>
    /// <param name="time">Seconds until it is dark.</param>
    /// <param name="hidesAll">True to cover also what flies above the usual darkness.</param>
    internal void Darken(float opacity = 0.75f, float time = DarkeningTime, bool hidesAll = false)
    {
        const float depth = -5;
        if (Board.Instance != null)
            Board.Instance.LiftedSpecials.RestoreAll();
        var darkness = screen.DarkLayer;
        if (darkness == null)
            return;
        darkness.Layer = hidesAll ? SceneLayers.Lifted : SceneLayers.Board;
        darkness.LocalPosition = new Vector3(0, 0, depth);
        darkness.ShowDarkness(time, opacity);
    }
}
