namespace Saltwing.Game;

/// <summary>Which of his flight notes a pilot lets a plane learn, and how far they take it. The most valuable stand last.</summary>
public sealed class ExpChoice(int plane)
{
    public sealed class Book(int id)
    {
        public int Id => id;

        public int Chosen { get; set; }

        public int Value { get; } = int.Parse(ItemMgr.Instance.GetById(id)!.effectValue, CultureInfo.InvariantCulture);

        public long Owned => GameDataManager.GetItemCount(id);

        /// <summary>More are wanted than there are.</summary>
        public bool IsShort => Owned < Chosen;
    }

    public IReadOnlyList<Book> Books { get; } = [.. Rows.FlightNotes.Select(id => new Book(id))];

    public int Level => GameDataManager.planeInfoDic[plane].nLevel;

    int Exp => GameDataManager.planeInfoDic[plane].nExp;

    int Sum => Books.Sum(book => book.Value * book.Chosen);

    /// <summary>Where the chosen ones end, if there are enough of them.</summary>
    public int Reached => PlaneLvMgr.Instance.Grow(plane.ToString(CultureInfo.InvariantCulture), Level, Exp + Sum).Level;

    public int Need(int level) => PlaneLvMgr.Instance.GetLevelExp(plane.ToString(CultureInfo.InvariantCulture), level);

    /// <summary>What is missing to a level.</summary>
    public int ExpTo(int target) => Enumerable.Range(Level, Math.Max(0, target - Level)).Sum(Need) - Exp;

    /// <summary>As many as a level takes, the most valuable first.</summary>
    public void Take(int target)
    {
        int goal = ExpTo(target), missing = goal;
        foreach (Book book in Books.Reverse())
        {
            book.Chosen = (int)Math.Min(book.Owned, Math.Max(0, missing) / book.Value);
            missing -= book.Chosen * book.Value;
        }
        while (missing > 0 && (Books.FirstOrDefault(book => book.Chosen < book.Owned && book.Value >= missing)
            ?? Books.LastOrDefault(book => book.Chosen < book.Owned)) is { } more)
        {
            more.Chosen++;
            missing -= more.Value;
        }
        if (missing > 0)
            AskForMore(missing);
        else
            Trim(goal);
    }

    /// <summary>Everything, but no more than the highest level can use.</summary>
    public void TakeAll()
    {
        foreach (Book book in Books)
            book.Chosen = (int)book.Owned;
        Trim(ExpTo(PlaneLvMgr.Highest));
    }

    public void Clear()
    {
        foreach (Book book in Books)
            book.Chosen = 0;
    }

    public void Add(Book book)
    {
        if (Reached < PlaneLvMgr.Highest && book.Chosen < book.Owned)
            book.Chosen++;
    }

    public void Remove(Book book) => book.Chosen = Math.Max(0, book.Chosen - 1);

    /// <summary>What can really be given.</summary>
    public MSG_QX_PLANE_USE_ITEM_LEVEL Request() => new()
    {
        nPlaneId = plane,
        ltData = [.. from book in Books
                     let count = (int)Math.Min(book.Owned, book.Chosen)
                     where count > 0
                     select new MSG_QX_PLANE_USE_ITEM_LEVEL._PLANEEXP { nItemId = book.Id, nNum = count }],
    };

    /// <summary>What the player lacks is chosen too, so that he sees what is missing.</summary>
    void AskForMore(int missing)
    {
        foreach (Book book in Books.Reverse())
        {
            book.Chosen += missing / book.Value;
            missing %= book.Value;
        }
        if (missing > 0)
            Books[0].Chosen++;
    }

    /// <summary>Puts back what the goal does not need.</summary>
    void Trim(int goal)
    {
        foreach (Book book in Books.Reverse())
        {
            int spare = Math.Max(0, Sum - Math.Max(0, goal)) / book.Value;
            book.Chosen -= Math.Min(book.Chosen, spare);
        }
    }
}
