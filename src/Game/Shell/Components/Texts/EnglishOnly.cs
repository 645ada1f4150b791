using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Hides pictures and texts that only make sense in English while the player has another language.</summary>
public sealed class EnglishOnly : SceneLocalePart
{
    public List<SceneObject?> ObjectsToHide = [];

    protected override void Apply(SceneLanguage locale)
    {
        foreach (var one in ObjectsToHide)
            if (one != null)
                one.Require<Visual>().Enabled = locale == SceneLanguage.EN;
    }
}
