using System.Collections.Concurrent;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Saltwing.Content;

/// <summary>
/// The tools of a running step. Its methods can be called from several threads. Nothing is written to the disk until the whole step has succeeded, so a failed
/// build keeps the last good assets.
/// </summary>
public sealed class StepRun(ContentFolder content, AssetFolder assets, StepRecord? last, string code)
{
    static readonly JsonNodeOptions NodeOptions = new();
    static readonly JsonDocumentOptions JsonOptions = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };
    static readonly JsonReaderOptions ReaderOptions = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    readonly ConcurrentDictionary<string, Asset> made = [];
    readonly ConcurrentQueue<ContentError> errors = [];

    public ContentFolder Content => content;
    public IReadOnlyCollection<ContentError> Errors => errors;
    internal IEnumerable<Asset> Made => made.Values;

    /// <param name="path">below the asset folder, with forward slashes: "tables/Plane.bytes"</param>
    public void Write(string path, byte[] bytes) => Add(Asset.Of(path, bytes, ""));

    public void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// For assets that are slow to make. An asset is made again only when its recipe (any text) or the step's <see cref="IContentStep.Code"/> has changed since
    /// the last build.
    /// </summary>
    public byte[] Make(string path, string recipe, Func<byte[]> make)
    {
        recipe = Fingerprint.Of(code, recipe);
        if (last?.Find(path) is { } old && old.Recipe == recipe && assets.Has(old))
        {
            Add(old);
            return old.Bytes ?? assets.Read(path);
        }
        byte[] bytes = make();
        Add(Asset.Of(path, bytes, recipe));
        return bytes;
    }

    void Add(Asset asset)
    {
        if (!made.TryAdd(asset.Path, asset)) throw new InvalidOperationException($"{asset.Path} is made twice");
    }

    /// <param name="line">counted from 1; 0 when the fault has no line</param>
    public void Error(string file, int line, string reason) => errors.Enqueue(new(content.Short(file), line, reason));

    /// <summary>Reports a syntax error.</summary>
    public void Error(string file, JsonException error) => Error(file, (int)(error.LineNumber ?? 0) + 1, error.Message.Split(" LineNumber:")[0]);

    /// <summary>Reads a JSON file. Reports a syntax error, or a name that stands twice in an object, and returns null.</summary>
    public JsonNode? ReadJson(string file)
    {
        byte[] text = File.ReadAllBytes(file);
        try
        {
            JsonNode? json = JsonNode.Parse(text, NodeOptions, JsonOptions);
            if (FindTwin(text) is not var (name, line)) return json;
            Error(file, line, $"{name} stands twice");
            return null;
        }
        catch (JsonException e)
        {
            Error(file, e);
            return null;
        }
    }

    /// <summary>Reads a JSON file that must contain an object. After an error, reports it and returns an empty one.</summary>
    public JsonObject ReadObject(string file)
    {
        JsonNode? json = ReadJson(file);
        if (json is not (null or JsonObject)) Error(file, 1, "the file must be an object: { … }");
        return json as JsonObject ?? [];
    }

    static (string Name, int Line)? FindTwin(byte[] text)
    {
        var reader = new Utf8JsonReader(text, ReaderOptions);
        var open = new Stack<HashSet<string>>();
        while (reader.Read())
        {
            if (reader.TokenType == JsonTokenType.StartObject) open.Push([]);
            else if (reader.TokenType == JsonTokenType.EndObject) open.Pop();
            else if (reader.TokenType == JsonTokenType.PropertyName && reader.GetString() is { } name && !open.Peek().Add(name))
                return (name, 1 + text.AsSpan(..(int)reader.TokenStartIndex).Count((byte)'\n'));
        }
        return null;
    }
}
