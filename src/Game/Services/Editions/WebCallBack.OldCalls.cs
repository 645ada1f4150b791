namespace Pelloria.Game;

/// <summary>Methods that older pages still call by their names. Nothing is left to do for them.</summary>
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
