namespace Pelloria.Game;

/// <summary>
/// What the player has agreed to. The names are those of stored settings and of columns in the cloud.
/// </summary>
public sealed class ConsentData
{
    /// <summary>The player has agreed to the terms.</summary>
    public bool ConsentReceived;

    /// <summary>When they did, in Unix seconds.</summary>
    public string ConsentTimeStamp = "";

    public string PrivacyPolicyVersion = "1.0.0";

    /// <summary>The player lives where the law asks for more questions.</summary>
    public bool GDPR_user;

    /// <summary>The game may use the player's data to measure play and to choose adverts.</summary>
    public bool ads_personalized_status = true;

    /// <summary>The player was asked just about that, and need not be asked again.</summary>
    public bool ads_personalized_modified;

    /// <summary>When that answer was given, in Unix seconds.</summary>
    public string ads_personalized_timeStamp = "";
}
