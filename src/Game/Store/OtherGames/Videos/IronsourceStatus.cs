namespace Pelloria.Game;

/// <summary>What the page of <see cref="IronsourceAdsController"/> can tell. It sends these names.</summary>
public enum IronsourceStatus
{
    NONE = 0,
    INIT_ERROR = 1,
    READY = 2,
    OPEN = 3,
    CLOSE = 4,
    COMPLETION = 5,
    NO_CAMPAIGNS = 6,
    AD_BLOCK = 7,
}
