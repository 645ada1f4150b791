namespace Pelloria.Game;

/// <summary>The number by which advertisers know this device. The desktop has none, so it stays "NA".</summary>
public sealed class AdvertIdController : Singleton<AdvertIdController>
{
    /// <summary>Empty until it has been fetched.</summary>
    public string AdvertisingId = "";

    public void FetchAdvertisingId() => AdvertisingId = "NA";
}
