/*
 * Numbers the text languages from 1, so the default value 0 names neither.
 */
namespace Saltwing.Tables;

public enum Language
{
    zhCN = 1,
    enUS = 2,
}
