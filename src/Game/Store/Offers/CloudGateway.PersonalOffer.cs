using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The offer made to this player: announced for some minutes, then sold for some hours. When it begins stands in the player's row of the offer,
/// so that the next start of the game goes on with it.
/// </summary>
public sealed partial class CloudGateway
{
    private const string AllOffers = "PL_DynamicOffers", TimePath = "/vovavazu/talapi/GetServerTime.php";
    private const float PauseBeforeOffer = 0.5f;

    internal OwnOffer OwnOffer { get; } = new();

    /// <summary>By this name the offer is counted over all players.</summary>
    public string OfferCondition => $"Offer_{OwnOffer.Id}_{Offers.OfferCloudName}";

    private static OfferController Offers => OfferController.Instance;

    private Row OwnOfferKey => new() { ["UniqueId"] = UserProfile.PlayerId, ["OfferDate"] = OwnOffer.Date };

    /// <summary>The player gets an offer. Below 1 is none.</summary>
    public void GiveOffer(int offerId)
    {
        OwnOffer.Give(offerId, Today);
        if (offerId > 0) ContinueOffer();
    }

    /// <summary>Finds out what the offer is and how far it has come, and goes on with it.</summary>
    public void ContinueOffer()
    {
        if (!IsCloudAvailable) return;
        OwnOffer.DateFrom(Today);
        var (id, key) = (OwnOffer.Id, OwnOfferKey);
        Online.Ask("load the offer", async services =>
        {
            var offer = await services.Tables.Load(AllOffers, new Row { ["OfferId"] = id }).ConfigureAwait(false);
            return (Offer: offer, Own: offer is null ? null : await services.Tables.Load(OwnOfferTable, key).ConfigureAwait(false));
        }, answer =>
        {
            // Another offer may have been given meanwhile.
            if (this == null || id != OwnOffer.Id || !answer.IsDone) return;
            var offer = answer.Value.Offer is { } found ? RowMapper.FromRow<OfferRow>(found) : null;
            // One that is being sold goes on as it was taken.
            if (!Offers.IsOfferAvailable && offer?.FindFault() is { } fault)
            {
                Log.WarnOnce($"{AllOffers}: offer {id} does not begin, because {fault}");
                offer = null;
            }

            if (offer is null)
            {
                // The makers have withdrawn it, or mistyped it. The next one may come.
                OwnOffer.StopAwaiting();
                return;
            }

            // Whoever looks at it gets what they see, although the makers have changed it since.
            if (!Offers.IsOfferAvailable) Offers.Take(offer);
            var own = RowMapper.FromRow<OwnOfferRow>(answer.Value.Own ?? []);
            AskOfferTime(now =>
            {
                if (id != OwnOffer.Id) return;
                Offers.TakePurchaseCount(own.TotalSalePurchases);
                if (own.OfferStartDate is "" or "0") Announce(offer, answer.Value.Own is null, now);
                else Resume(own, now);
            });
        });
    }

    /// <summary>Asks the makers' clock. Without an answer nothing is told; the device's clock does not stand in for it.</summary>
    public void AskOfferTime(Action<DateTime> told) => AskTime(answer =>
    {
        if (this != null && answer is { } now) told(now);
    });

    /// <summary>What the makers' clock says; none without an answer.</summary>
    internal static void AskTime(Action<DateTime?> told) => Online.Ask("ask for the time", services => services.Web.Get(WebHost.Time, TimePath),
        answer => told(DateText.Read(answer.Value) is var now && now > DateTime.MinValue ? now : null), RequestTimeout.Quick);

    private void Announce(OfferRow offer, bool isNew, DateTime now)
    {
        var start = now.AddHours(offer.CountdownHours);
        var row = new Row(OwnOfferKey) { ["OfferStartDate"] = WorldTime.Write(start) };
        if (isNew)
        {
            row["OfferId"] = OwnOffer.Id;
            row["OfferByModule"] = 1;
            // Counters are only raised where there are some.
            Zeros(row, OwnOfferRow.Counters);
        }

        Online.Ask("announce the offer", services => services.Tables.Save(OwnOfferTable, row), answer =>
        {
            if (this == null || !answer.IsDone) return;
            RunPhase(start - now, Offers.BeginCountdown);
            UpdateProfile();
            CountPlayerWithOffer(OfferCondition);
        });
    }

    private void Resume(OwnOfferRow own, DateTime now)
    {
        var start = DateText.Read(own.OfferStartDate);
        if (start > now)
        {
            RunPhase(start - now, Offers.BeginCountdown);
            return;
        }

        // A machine that slept through the announcement began the sale later than the row says.
        var left = Offers.IsOfferAvailable ? TimeSpan.FromSeconds(OfferClock.Instance.RemainingTime) : start + Offers.Length - now;
        Offers.EndCountdown();
        if (Offers.IsSoldOut) EndOfferPhase();
        else RunPhase(left, Offers.BeginOffer);
    }

    /// <summary>A phase without any time left is over at once.</summary>
    private void RunPhase(TimeSpan length, Action begun)
    {
        if (length <= TimeSpan.Zero)
        {
            EndOfferPhase();
            return;
        }

        OfferClock.Instance.StartTimer(length);
        begun();
    }

    /// <summary>Ends the running phase: the offer follows its announcement, and nothing follows the offer.</summary>
    public void EndOfferPhase()
    {
        OfferClock.Instance.StopTimer();
        if (Offers.IsOfferAnnounced)
        {
            Offers.EndCountdown();
            StartRoutine(nameof(BeginOfferAfterPause));
            return;
        }

        Offers.EndOffer();
        OwnOffer.StopAwaiting();
    }

    /// <summary>Ends the offer of whoever played here before. If it was only announced, it is not sold afterwards.</summary>
    private void EndOfferOfAnother()
    {
        EndOfferPhase();
        StopRoutine(nameof(BeginOfferAfterPause));
        OwnOffer.ForgetId();
    }

    public IEnumerator<Wait> BeginOfferAfterPause()
    {
        yield return Wait.Seconds(PauseBeforeOffer);
        RunPhase(Offers.Length, Offers.BeginOffer);
    }
}
