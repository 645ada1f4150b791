using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Draws a text in front of the pictures beside and below it, whatever their order.</summary>
public sealed class TextOnTop : Component
{
    protected override void OnStart()
    {
        if (Object.Get<TextView>() is { } text)
            text.SortingOrder = 1;
    }
}
