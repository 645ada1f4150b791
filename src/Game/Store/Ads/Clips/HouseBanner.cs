using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The banner at the window's lower edge: shows one of our other games, drawn by chance each time the banner appears.
/// </summary>
public sealed class HouseBanner : Component
{
    protected override void OnEnable()
    {
        foreach (var game in Object.Children)
            game.SetActive(false);
        Object.Children[Stage.Current.Random.Next(Object.Children.Count)].SetActive(true);
    }
}
