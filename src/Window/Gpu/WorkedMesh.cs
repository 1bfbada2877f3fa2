namespace Saltwing.Window;

/// <summary>A mesh that a worker puts together when it is first asked for. No picture waits for it.</summary>
/// <param name="work">gives nothing where there is nothing to draw</param>
sealed class WorkedMesh(Func<Cut?> work)
{
    Task<Cut?>? task;
    bool loaded;

    /// <summary>None where it is empty, or not ready yet.</summary>
    public GpuMesh? Mesh { get; private set; }

    /// <summary>Asking begins the work.</summary>
    public bool IsReady()
    {
        if (loaded)
            return true;
        task ??= Task.Run(work);
        if (!task.IsCompleted)
            return false;
        if (task.GetAwaiter().GetResult() is { } cut)
            Mesh = new GpuMesh(cut.Corners, cut.Indices);
        // its corners are on the card now
        (task, loaded) = (null, true);
        return true;
    }

    public void Unload() => Mesh?.Unload();
}
