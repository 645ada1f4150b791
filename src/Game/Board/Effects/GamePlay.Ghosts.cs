using System.Numerics;

namespace Pelloria.Game;

/// <summary>What ghost candies show when they are collected.</summary>
public partial class GamePlay
{
    public void SetGhostParticle(Vector3 pos, int count)
    {
    }

    public void ghostSounds(string goodiesTag)
    {
    }

    /// <summary>Decides whether a ghost candy is due.</summary>
    public void setGhostToGenerate()
    {
    }

    /// <summary>The pop-up of a match of ghosts alone.</summary>
    public void checkForCountAnimOnGhost(List<BlockManager> block)
    {
    }

    /// <summary>Shows every plain candy again once the board has come in.</summary>
    public void EnableGhostCandies()
    {
    }
}
