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

    /// <summary>Reads a JSON file. After a syntax error, reports it and returns null.</summary>
    public JsonNode? ReadJson(string file)
    {
        try
        {
            return JsonNode.Parse(File.ReadAllBytes(file), NodeOptions, JsonOptions);
        }
        catch (JsonException e)
        {
            Error(file, (int)(e.LineNumber ?? -1) + 1, e.Message.Split(" LineNumber:")[0]);
            return null;
        }
    }
}
