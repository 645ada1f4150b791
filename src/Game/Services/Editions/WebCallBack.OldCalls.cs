namespace Pelloria.Game;

/// <summary>
/// Older versions of the web page around the game still call these methods by name. Nothing is left for them to do:
/// they exist only so that those calls find a method.
/// </summary>
public sealed partial class WebCallBack
{
    public void CheckBrowserVersionValue() { }

    public void BrowserVersionVerification() { }

    public void Set_StoreData() { }

    public void Delete_StoreData() { }

    public void localStorageStore() { }

    public void Get_StoreData() { }

    public void SetUserUniqueId() { }

    public void Create_CognitoIdentity() { }

    public void GetCognitoIdentityId() { }

    public void localStorageValue() { }

    public void EnableTouch(string value) { }

    public void DisableTouch() { }

    public void MakeListofPlyerPlayerPrefs() { }
}
