using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fetches the makers' latest values, puts them in place of the built-in ones, and keeps them for the next start
/// without a network.
/// </summary>
public sealed partial class RemoteConfig
{
    private readonly RemoteCache cache = new();

    /// <summary>New values have come, and stand in their fields.</summary>
    public static event Action? OnFetched;

    /// <summary>Values have come from outside in this run.</summary>
    public bool IsServiceReady { get; private set; }

    /// <summary>What has come from outside in this run; without any values until then.</summary>
    public RemoteAnswer Answer { get; private set; } = new(new Dictionary<string, string>());

    protected override void OnCreate()
    {
        ClipTurns.Restore();
        if (cache.Load() is not { } cached)
            return;
        RemoteFields.Set(this, cached);
        PassOnValues();
    }

    public void Fetch() =>
        Online.Ask(
            "fetch tuned values",
            services => services.RemoteValues(),
            answer =>
            {
                if (this != null && answer.Value is { } values)
                    Take(values);
            }
        );

    /// <summary>Takes over values that have come from outside.</summary>
    public void Take(IReadOnlyDictionary<string, string> values)
    {
        IsServiceReady = true;
        Answer = new RemoteAnswer(values);
        var kept = RemoteFields.Set(this, values);
        ValuesForLater.Add(values, kept);
        PassOnValues();
        cache.Add(kept);
        Listeners.Call(OnFetched);
    }

    /// <summary>Hands the new values to those parts of the game that don't look here.</summary>
    private void PassOnValues()
    {
        ClipTurns.SetLevelsPerClip(LevelEndsPerAd);
        Settings.SetInt(RescueOffer.NoClipKey, RescueClipSwitch == "true" ? 0 : 1);
        Settings.SetInt(BoostChoices.CarryKey, CarryBoostsSwitch == "true" ? 1 : 0);
        Settings.SetInt(OtherGameDownloads.SessionKey, FirstSessionWithOtherGames);
        if (IsServiceReady && MapScreen.IsLoaded)
            MapController.Instance!.CommonSaleButton.Refresh();
    }
}
