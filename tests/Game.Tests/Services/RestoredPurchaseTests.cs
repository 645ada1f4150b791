using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>A device that has forgotten a purchase asks the store for it.</summary>
public sealed class RestoredPurchaseTests : SettingsTest
{
    [Fact]
    public void Bought_freedom_from_adverts_comes_back_once()
    {
        const string nothingToRestore = "txt_noInappToRestore",
            restored = "txt_restoreSucess",
            failed = "txt_restoreError";
        OpenSettings();
        Assert.Equal(nothingToRestore, Restore());

        Online.Switches.ForcedPurchaseResult = PurchaseResult.Bought;
        Online.Current.Services.Purchases.Buy(AdRemoval.Sku);
        Stage.Run(1);
        // The device has forgotten it.
        Settings.SetInt(AdRemoval.OwnedKey, 0);
        Assert.Equal(restored, Restore());
        Assert.Equal(1, Settings.GetInt(AdRemoval.OwnedKey));
        Assert.False(MapScreen.Instance!.Object.Require<RemoveAdsButton>().Button!.ActiveSelf);

        Assert.Equal(nothingToRestore, Restore());
        Online.Switches.Read("fail 1");
        Assert.Equal(failed, Restore());

        // The id of the text that the game shows then.
        string Restore()
        {
            TapAndWait("btn-restore");
            Stage.Run(1);
            var message = LocaleManager.Instance.FindTextId(Window.Require<CommonPopup>().ContentText!.Text);
            ScreenStack.Instance.RequestCloseTop();
            Stage.Run(1);
            return message;
        }
    }
}
