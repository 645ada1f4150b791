using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets those who make the game go through its languages. For everybody else it removes itself.</summary>
public sealed class DebugLanguageCycler : LanguageCycler
{
    protected override void OnCreate()
    {
        if (!DeveloperPanel.IsForDevelopers)
            Destroy(Object);
    }
}
