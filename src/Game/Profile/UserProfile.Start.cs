using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the player's files as the game starts, and finds out who plays. <c>UserProfile.Loading</c> then reads what is
/// in the files.
/// </summary>
public sealed partial class UserProfile
{
    protected override void OnCreate()
    {
        ResetUnreadSettings();
        if (Instance != null)
        {
            Destroy(Object);
            return;
        }

        Instance = this;
        ReadEpisodeTable();
        Avatars = GameData.Load<AvatarSet>("UserAvatar") ?? Avatars;
        PlayerId = Settings.GetText(IdKey, PlayerId);

        OpenDocuments();
        StartRoutine(nameof(LoadInSteps));
        TakeIdentity();
        // The settings were lost, but the player's file may still say whose it is.
        if (PlayerId.Length == 0)
            CoinLedger.Current.RestoreOwner();

        ReadBuildValues();
        NoteVersion();
        // Nothing in this edition reads it.
        Settings.SetInt("ShopScreenType", 0);
    }

    /// <summary>Nothing in this edition reads these.</summary>
    private static void ResetUnreadSettings()
    {
        Settings.SetInt("FBLoginScreenValue", 0);
        Settings.SetInt("ClickedWistarelLifeController", 0);
        Settings.SetInt("ClickedSornvaleLifeController", 0);
    }

    private void NoteVersion()
    {
        const string versionKey = "CurrentAppVersion";
        var lastVersion = Settings.GetText(versionKey);
        PublishedLevels.KeepCountOf(lastVersion);
        Settings.SetText(versionKey, AppVersion);
    }

    private void ReadBuildValues()
    {
        var build = KeyManager.Instance;
        AppVersion = build.GetText("Version", "1.8.8");
        Platform = build.GetText("PlatForm", "Google");
        var storeHost = build.GetText("StoreHost", "");
        RateUsUrl =
            storeHost.Length == 0 ? "" : $"https://{storeHost}/store/apps/details?id={build.GetText("AppId", "")}";
    }

    private void OpenDocuments()
    {
        LevelDocument = OpenDocument(LevelFileName, "DataFiles/LevelData");
        EventLevelDocument = OpenDocument(EventLevelFileName, "DataFiles/Theme_LevelData");
        UserDocument = OpenDocument(UserFileName, UserDataDefault);
        PurchaseDocument = OpenDocument(PurchaseFileName, PurchasesDefault);
        new DataPatches(LevelDocument, EventLevelDocument, UserDocument).Apply();
        OtherGamesDocument = OpenDocument(OtherGamesFileName, SpotAdDefault);
        // Players from before there were other games have an empty list.
        if (!OtherGamesDocument.Descendants(GameElement).Any())
            OtherGamesDocument = CreateDocument(OtherGamesFileName, SpotAdDefault);
    }

    /// <summary>Gives a face, by chance, to a player who has none yet.</summary>
    internal void TakeIdentity()
    {
        if (AvatarId != 0 || Avatars.Images.Count == 0)
            return;
        KeepAvatar(Chance.Pick(Avatars.Images).Id);
    }
}
