namespace Pelloria.Game;

/// <summary>
/// The languages that texts in a scene can have. The settings store one by its number here, so the order must stay.
/// </summary>
public enum SceneLanguage
{
    EN,
    DA,
    NL,
    FI,
    FR,
    DE,
    IT,
    JA,
    KO,
    NO,
    PT,
    RU,

    /// <summary>Chinese in simplified characters.</summary>
    ZHsi,

    /// <summary>Chinese in traditional characters.</summary>
    ZHtr,
    ES,
    SV,
    AR,
    CS,
    TH,

    /// <summary>Indonesian.</summary>
    IN,
    VI,
    HU,
    RO,
    SK,
    PL,
    EL,
    TR,
    HE,

    /// <summary>Malay.</summary>
    MS,
}
