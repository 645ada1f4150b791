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

    public void ProcessSeasonTournamentCounter()
    {
    }
}
