using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lays out the colours that hurt the boss.</summary>
public partial class GamePlayObjevctiveUIBoss : Component
{
    public int TotalObjectives = -1;

    public void SetObjectives()
    {
    }
}
