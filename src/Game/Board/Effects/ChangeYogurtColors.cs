using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives poured yogurt the colour of a candy.</summary>
public sealed class ChangeYogurtColors : Component
{
    public ParticleView? particle;
    public SpriteView? spriteToChange;

    /// <summary>By colour, the first one first.</summary>
    [Names(NameOf.Picture)]
    public List<string> images = [];

    [Names(NameOf.Effect)]
    public List<string> effects = [];

    /// <summary>An unknown colour is the last one.</summary>
    public void ChangeColor(int colorId)
    {
        if (particle != null && effects.Count > 0) particle.Effect = effects[PlaceOf(colorId, effects.Count)];
        if (spriteToChange != null && images.Count > 0) spriteToChange.Sprite = images[PlaceOf(colorId, images.Count)];
    }

    private static int PlaceOf(int colour, int count) => colour >= 1 && colour <= count ? colour - 1 : count - 1;
}
