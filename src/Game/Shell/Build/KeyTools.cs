using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Pelloria.Game
{
    /// <summary>Reads lists out of a JSON text among the game's data.</summary>
    public sealed class JsonFileReader(string fileName)
    {
        public string Text = GameData.ReadText(fileName) ?? "";

        public JsonArray? GetArray(string key)
        {
            try
            {
                return (JsonNode.Parse(Text) as JsonObject)?[key] as JsonArray;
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
