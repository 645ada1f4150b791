namespace Pelloria.Game;

/// <summary>
/// The texts on the two buttons of the banner for other games. They are here, since they come in more languages than
/// the texts of the game.
/// </summary>
public static class BannerCaptions
{
    private static readonly Dictionary<string, (string Play, string Remove)> Known = new()
    {
        ["EN"] = ("PLAY NOW", "Remove Ads"),
        ["CS"] = ("HRAJTE NYNÍ", "Odebrat reklamy"),
        ["DA"] = ("SPIL NU", "Fjern reklamer"),
        ["DE"] = ("JETZT SPIELEN", "Werbung entfernen"),
        ["EL"] = ("ΠΑΊΞΕ ΤΏΡΑ", "Αφαίρεση διαφημίσεων"),
        ["ES"] = ("JUGAR AHORA", "Elimina anuncios"),
        ["FI"] = ("PELAA NYT", "Poista mainokset"),
        ["FR"] = ("JOUER", "Supprimer les pubs"),
        ["HU"] = ("JÁTSSZ MOST", "Hirdetések eltávolítása"),
        ["IN"] = ("MAIN SEKARANG", "Hapus Iklan"),
        ["IT"] = ("GIOCA ORA", "Rimuovi pubblicità"),
        ["JA"] = ("今すぐプレイ", "広告を削除"),
        ["KO"] = ("지금 플레이", "광고 삭제"),
        ["MS"] = ("MAIN SEKARANG", "Buang Iklan"),
        ["NL"] = ("NU SPELEN", "Reclame verwijderen"),
        ["NO"] = ("SPILL NÅ", "Fjerne Reklame"),
        ["PL"] = ("GRAJ TERAZ", "Usuń reklamy"),
        ["PT"] = ("JOGUE AGORA", "Remova Anúncios"),
        ["RO"] = ("JUCAȚI ACUM", "Eliminați reclamele"),
        ["RU"] = ("ИГРАТЬ", "Без рекламы"),
        ["SK"] = ("PLAY NOW", "Odstránenie reklám"),
        ["SV"] = ("SPELA NU", "Slipp annonser"),
        ["TR"] = ("ŞIMDI OYNA", "Reklamsız"),
        ["VI"] = ("CHƠI NGAY", "Gỡ Quảng cáo"),
        ["ZHsi"] = ("马上游戏", "去除广告"),
        ["ZHtr"] = ("立即遊戲 ", "去除廣告"),
    };

    /// <param name="language">A key of the table above. For any other the texts are English.</param>
    public static (string Play, string Remove) Of(string? language) =>
        language is not null && Known.TryGetValue(language, out var captions) ? captions : Known["EN"];
}
