/*
 * Declares containers and rows for two tables: checkins as a row list, rankInherit as a row map.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class checkins : RowList<checkinsData>;

    public class checkinsData
    {
        public int spare1, spare2, spare3;
    }

    public class rankInherit : RowMap<rankInheritData>;

    public class rankInheritData
    {
        public int id;
        public int spare1, spare2, spare3;
    }
}
