using System.Text.Json.Serialization;

namespace Saltwing.Game;

/// <summary>JSON readers and writers generated at compile time, because reflection would slow down the start.</summary>
[JsonSourceGenerationOptions(IncludeFields = true, IgnoreReadOnlyProperties = true)]
[JsonSerializable(typeof(LoginServerInfo))]
[JsonSerializable(typeof(Dictionary<string, string>))]
sealed partial class StartJson : JsonSerializerContext;
