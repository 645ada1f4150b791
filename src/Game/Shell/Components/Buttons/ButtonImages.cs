using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Keeps names of pictures that a template has for its button.</summary>
public sealed class ButtonImages : Component
{
    [Names(NameOf.Picture)]
    public List<string> Names = [];
}
