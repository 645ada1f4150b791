using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Runs the lesson of a level on its board.</summary>
public partial class ReadHelp : Component
{
    public void finishAndStartNext()
    {
    }

    public void finishThisHelp()
    {
    }
}
