using System.Text.Json.Serialization;

namespace Saltwing.Game;

/// <summary>Readers and writers that the compiler makes: the start need not find out how.</summary>
[JsonSourceGenerationOptions(IncludeFields = true, IgnoreReadOnlyProperties = true)]
[JsonSerializable(typeof(LoginServerInfo))]
[JsonSerializable(typeof(Dictionary<string, string>))]
sealed partial class StartJson : JsonSerializerContext;
