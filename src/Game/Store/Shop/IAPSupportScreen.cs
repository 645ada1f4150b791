using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The form to tell support of a purchase that went wrong.</summary>
public sealed class IAPSupportScreen : Component
{
    public SkuData? skuData;
}
