using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Pelloria.Game
{
    /// <summary>Reads single lists out of a JSON file among the game's data.</summary>
    public sealed class JsonFileReader(string fileName)
    {
        public string Text = GameData.ReadText(fileName) ?? "";

        /// <returns>Null if the file is missing or wrong, or has no list of that name.</returns>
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
    /// <summary>Makes keys that nobody can guess.</summary>
    public static class KeyGenerator
    {
        private const string Alphabet = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ1234567890@#&$!";

        public static string GetUniqueKey(int length) => string.Create(length, 0, static (key, _) =>
            {
                for (var i = 0; i < key.Length; i++)
                    key[i] = Alphabet[RandomNumberGenerator.GetInt32(1, 256) % Alphabet.Length];
            });
    }
}
