namespace Pelloria.Game;

public sealed partial class UserProfile
{
    /// <summary>The latest choice; none while the player has bought nothing.</summary>
    public OfferChoice? PersonalOffer { get; private set; }

    /// <summary>Chooses an offer by what the player has bought so far. Products that are not sold any more don't count.</summary>
    public void CheckForOffer() => PersonalOffer = OfferChoice.From(
        [.. DataBaseManager.instance.lstUserInAppTypes.Select(InAppDataManager.Instance.GetSkuDataForDescriptions).OfType<SkuData>().Select(PriceOf)]);

    public float GetNextHigherIAP(float lastIAP) => OfferChoice.NextAbove(lastIAP);

    public int GetOfferIdFromPrice(float price) => OfferChoice.IdOf(price);
}
