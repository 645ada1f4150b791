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
        if (cache.Load() is { } cached)
        {
            RemoteFields.Set(this, cached);
            CopyToSettings();
        }
        else
        {
            // The settings may know better than the built-in values, which must not be copied over them.
            ClipFrequency.Restore();
        }
    }

    public void Fetch() =>
        Online.Send(
            "fetch tuned values",
            services => services.RemoteValues(),
            answer =>
            {
                if (this != null && answer.Value is { } values)
                    Apply(values);
            }
        );

    /// <summary>Takes over values that have come from outside.</summary>
    public void Apply(IReadOnlyDictionary<string, string> values)
    {
        IsServiceReady = true;
        Answer = new RemoteAnswer(values);
        var valuesToKeep = RemoteFields.Set(this, values);
        NextVersionValues.AddTo(valuesToKeep, values);
        CopyToSettings();
        cache.Add(valuesToKeep);
        Listeners.Call(OnFetched);
        if (MapScreen.IsLoaded)
            MapController.Instance!.CommonSaleButton.Refresh();
    }

    /// <summary>Some parts of the game go by settings of their own, which have the value of the last run.</summary>
    private void CopyToSettings()
    {
        ClipFrequency.SetLevelsPerClip(LevelEndsPerAd);
        Settings.SetInt(OtherGameDownloads.SessionKey, FirstSessionWithGameDownloads);
        Settings.SetInt(BoostChoices.CarryKey, IsOn(CarryBoostsSwitch) ? 1 : 0);
        Settings.SetInt(RescueOffer.NoClipKey, IsOn(RescueClipSwitch) ? 0 : 1);
    }

    private static bool IsOn(string makersSwitch) => makersSwitch == "true";
}
