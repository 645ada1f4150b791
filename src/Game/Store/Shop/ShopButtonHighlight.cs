using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets the shop's buttons that sell something bounce, one after the other, again and again.</summary>
public sealed class ShopButtonHighlight : Component
{
    private const float PauseBefore = 1,
        PauseBetweenButtons = 0.2f,
        PauseAfter = 2,
        BounceTime = 0.8f;

    private const int Bounces = 4;

    /// <summary>At first a button becomes narrower and higher by these shares of its size.</summary>
    private static readonly Vector3 Stretch = new(-0.15f, 0.2f, 0);

    /// <summary>Holds a card for each product. A card without a child "btn-buy" is left out.</summary>
    public SceneObject? Shelf;

    protected override void OnEnable() => StartRoutine(BounceForever());

    private IEnumerator<Wait> BounceForever()
    {
        while (Shelf != null)
        {
            yield return Wait.Seconds(PauseBefore);
            foreach (var card in Shelf.Children.ToList())
            {
                if (card.Find("btn-buy") is not { } button)
                    continue;
                button.DoPunchScale(Stretch, BounceTime, Bounces);
                yield return Wait.Seconds(PauseBetweenButtons);
            }

            yield return Wait.Seconds(PauseAfter);
        }
    }
}
