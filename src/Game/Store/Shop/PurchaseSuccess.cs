using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window that thanks for a purchase.</summary>
public sealed class PurchaseSuccess : Component, IWindow
{
    public string ProductId = "";
    public bool isFromRemoveAds;

    /// <summary>The rescue offer comes back when it closes.</summary>
    public bool doOpenRescue;

    int IWindow.Order => 6;
}
