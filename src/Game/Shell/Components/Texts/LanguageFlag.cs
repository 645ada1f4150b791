using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the picture that is named after the language, such as "DE".</summary>
public sealed class LanguageFlag : SceneLocalePart
{
    public BoardSprite? Flag;

    protected override void Apply(SceneLanguage locale)
    {
        if (Flag != null && Flag.Sprite != locale.ToString())
            Flag.SetSprite(locale.ToString());
    }
}
