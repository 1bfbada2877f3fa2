namespace Saltwing.Engine;

/// <summary>All routines of a world, in the order in which they were started.</summary>
sealed class Routines(World world)
{
    readonly List<Routine> running = [];

    public Routine Start(Component? owner, IEnumerator<Wait> body)
    {
        var routine = new Routine(world, owner, body);
        running.Add(routine);
        routine.Step();
        return routine;
    }

    public void Step()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++)
        {
            Routine routine = running[i];
            // routines pause while their object is switched off
            if (routine.Running && routine.Owner is not { Object.ActiveInHierarchy: false })
                routine.Step();
        }
        running.RemoveAll(static r => !r.Running);
    }

    public void StopAll()
    {
        for (int i = 0; i < running.Count; i++)
            running[i].Stop();
    }

    public void StopAll(Component owner)
    {
        for (int i = 0; i < running.Count; i++)
        {
            if (running[i].Owner == owner)
                running[i].Stop();
        }
    }
}
