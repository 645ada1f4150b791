using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives the ice cream that a machine pours the colour of a sweet.</summary>
public sealed class IceCreamColour : Component
{
    public ParticleView? Particles;
    public SpriteView? IceCreamPicture;

    /// <summary>One for each colour.</summary>
    [Names(NameOf.Picture)]
    public List<string> Pictures = [];

    [Names(NameOf.Effect)]
    public List<string> Effects = [];

    /// <summary>An unknown colour is the last one.</summary>
    public void SetColour(int colour)
    {
        if (Particles != null && Effects.Count > 0)
            Particles.Effect = Effects[IndexOf(colour, Effects.Count)];
        if (IceCreamPicture != null && Pictures.Count > 0)
            IceCreamPicture.Sprite = Pictures[IndexOf(colour, Pictures.Count)];
    }

    private static int IndexOf(int colour, int count) => colour >= 1 && colour <= count ? colour - 1 : count - 1;
}
