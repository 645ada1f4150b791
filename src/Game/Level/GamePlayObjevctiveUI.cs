using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lays out the rows of the objectives, upright or wide.</summary>
public partial class GamePlayObjevctiveUI : Component
{
    /// <summary>Rows that are shown; -1 until a level is read.</summary>
    public int TotalObjectives = -1;

    public void SetObjectives()
    {
    }
}
