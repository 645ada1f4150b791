using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The three cards of the day, as they lie face down, and how one of them is turned.</summary>
/// <param name="cards">Has the cards "Card-1" to "Card-3".</param>
/// <param name="openCard">Takes the place of the card that is turned. See <see cref="DailyCardRewards.ShowPicture"/>.</param>
internal sealed class DailyCardTable(SceneObject cards, SceneObject? openCard)
{
    /// <summary>Seconds.</summary>
    internal const float FlightTime = 0.3f,
        TurnTime = 0.35f;

    private const float ChosenCardSize = 1.28f,
        OtherCardsOpacity = 0.25f;

    /// <summary>The chosen card grows, and changes places with the middle one, which may be the card itself.</summary>
    internal Wait MoveToMiddle(SceneObject card)
    {
        card.SetLastSibling();
        var middle = cards.Require("Card-2");
        var (place, middlePlace) = (card.LocalPosition, middle.LocalPosition);
        middle.DoLocalMove(place, FlightTime).SetEase(Ease.OutSine);
        card.DoLocalMove(middlePlace, FlightTime).SetEase(Ease.OutSine);
        card.DoScale(ChosenCardSize, FlightTime);
        return Wait.Seconds(FlightTime);
    }

    /// <summary>The card turns until only its edge is seen. The others fade.</summary>
    internal Wait TurnToEdge(SceneObject card)
    {
        foreach (var other in cards.Children)
            if (other != card && other.Get<GroupAlpha>() is { } group)
                group.DoFade(OtherCardsOpacity, TurnTime);
        card.DoScaleX(0, TurnTime).SetEase(Ease.InSine);
        return Wait.Seconds(TurnTime);
    }

    /// <summary>The open card turns to the player in its place.</summary>
    /// <param name="reward">Its id in <see cref="DailyCardRewards"/>.</param>
    internal void TurnOpen(SceneObject card, int reward)
    {
        const float edge = 0.01f;
        card.SetActive(false);
        if (openCard == null)
            return;
        DailyCardRewards.ShowPicture(openCard, reward);
        openCard.SetActive(true);
        openCard.SetLastSibling();
        openCard.LocalScale = new Vector3(edge, 1, 1);
        openCard.DoScaleX(1, TurnTime).SetEase(Ease.OutBack);
    }
}
