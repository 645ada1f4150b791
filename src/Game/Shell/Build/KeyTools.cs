using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Pelloria.Game
{
    /// <summary>Reads lists out of a JSON text among the game's data.</summary>
    public sealed class JsonReaderObj(string JsonFileName)
    {
        public string _JsonData = GameData.ReadText(JsonFileName) ?? "";

        public JsonArray? GetJSONArray(string ResultKey)
        {
            try
            {
                return (JsonNode.Parse(_JsonData) as JsonObject)?[ResultKey] as JsonArray;
            }
            catch (JsonException)
            {
                return null;
            }
        }
    }
}

namespace Pelloria.Game.UniqueKey
{
    public static class KeyGenerator
    {
        private const string Alphabet = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ1234567890@#&$!";

        /// <summary>A random key that cannot be guessed.</summary>
        public static string GetUniqueKey(int maxSize) =>
            string.Create(maxSize, 0, static (key, _) =>
            {
                for (var i = 0; i < key.Length; i++) key[i] = Alphabet[RandomNumberGenerator.GetInt32(1, 256) % Alphabet.Length];
            });
    }
}
