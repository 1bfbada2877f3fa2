namespace Saltwing.Window;

/// <summary>A mesh that a worker thread builds when it is first requested, without delaying a frame.</summary>
/// <param name="work">returns null when there is nothing to draw</param>
sealed class WorkedMesh(Func<Cut?> work)
{
    Task<Cut?>? task;
    bool loaded;

    /// <summary>The mesh. Null when it is empty or not ready yet.</summary>
    public GpuMesh? Mesh { get; private set; }

    /// <summary>Whether the mesh is finished. The first call starts the work.</summary>
    public bool IsReady()
    {
        if (loaded)
            return true;
        task ??= Task.Run(work);
        if (!task.IsCompleted)
            return false;
        if (task.GetAwaiter().GetResult() is { } cut)
            Mesh = new GpuMesh(cut.Corners, cut.Indices);
        // release the task with its vertices, which are now on the graphics card
        (task, loaded) = (null, true);
        return true;
    }

    public void Unload() => Mesh?.Unload();
}
