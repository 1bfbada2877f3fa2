namespace Saltwing.Game;

/// <summary>The player's choice of flight notes that give experience to a plane, with the resulting level. The most valuable notes are last.</summary>
public sealed class ExpChoice(int plane)
{
    public sealed class Book(int id)
    {
        public int Id => id;

        public int Chosen { get; set; }

        public int Value { get; } = int.Parse(ItemMgr.Instance.GetById(id)!.effectValue, CultureInfo.InvariantCulture);

        public long Owned => GameDataManager.GetItemCount(id);

        /// <summary>Whether more are chosen than the player owns.</summary>
        public bool IsShort => Owned < Chosen;
    }

    public IReadOnlyList<Book> Books { get; } = [.. Rows.FlightNotes.Select(id => new Book(id))];

    public int Level => GameDataManager.planeInfoDic[plane].nLevel;

    int Exp => GameDataManager.planeInfoDic[plane].nExp;

    int Sum => Books.Sum(book => book.Value * book.Chosen);

    /// <summary>The plane's level after using the chosen notes, as if the player owned enough of them.</summary>
    public int Reached => PlaneLvMgr.Instance.Grow(plane.ToString(CultureInfo.InvariantCulture), Level, Exp + Sum).Level;

    public int Need(int level) => PlaneLvMgr.Instance.GetLevelExp(plane.ToString(CultureInfo.InvariantCulture), level);

    /// <summary>Missing experience for a level.</summary>
    public int ExpTo(int target) => Enumerable.Range(Level, Math.Max(0, target - Level)).Sum(Need) - Exp;

    /// <summary>Chooses the notes for a level, the most valuable first.</summary>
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

    /// <summary>Chooses all notes that the plane can use up to the highest level.</summary>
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

    /// <summary>The request, limited to notes that the player owns.</summary>
    public MSG_QX_PLANE_USE_ITEM_LEVEL Request() => new()
    {
        nPlaneId = plane,
        ltData = [.. from book in Books
                     let count = (int)Math.Min(book.Owned, book.Chosen)
                     where count > 0
                     select new MSG_QX_PLANE_USE_ITEM_LEVEL._PLANEEXP { nItemId = book.Id, nNum = count }],
    };

    /// <summary>Also chooses notes that the player does not own, to show how many are missing.</summary>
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

    /// <summary>Removes notes that the goal does not need.</summary>
    void Trim(int goal)
    {
        foreach (Book book in Books.Reverse())
        {
            int spare = Math.Max(0, Sum - Math.Max(0, goal)) / book.Value;
            book.Chosen -= Math.Min(book.Chosen, spare);
        }
    }
}
