namespace Pelloria.Game;

/// <summary>Knows the id by which advertisers recognise this device, for reports to the makers.</summary>
public sealed class AdvertIdController : Singleton<AdvertIdController>
{
    /// <summary>Empty until it has been fetched.</summary>
    public string AdvertisingId { get; private set; } = "";

    /// <summary>Unlike telephones, a desktop has no such id.</summary>
    public void FetchAdvertisingId() => AdvertisingId = CloudRow.MissingText;
}
