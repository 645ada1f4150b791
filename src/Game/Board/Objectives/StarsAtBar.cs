using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The three places for stars at the bar that fills with the score. Stars have the numbers 1 to 3.</summary>
internal static class StarsAtBar
{
    internal static SceneObject? Place(int star)
    {
        var panel = LevelScreen.Instance!.StarPanel;
        return panel == null ? null : panel.Find($"star-panel-{star}/star-enable");
    }

    internal static void Light(int star)
    {
        var place = Place(star);
        if (place == null)
            return;
        if (place.Get<Visual>() is { } picture)
            picture.Enabled = true;
        place.SetActive(true);
    }
}
