/*
 * Splits CSV text into rows of cells with a small state machine. Quotes let a cell hold commas and
 * line breaks.
 */
#include "foundation/texts/csv.h"

std::vector<CsvRow> parseCsv(std::string_view text) {
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);  // some editors begin a file with this mark

    enum { start, plain, quoted, afterQuote } state = start;
    std::vector<CsvRow> rows;
    CsvRow row;
    std::string cell;
    auto endCell = [&] {
        row.push_back(std::move(cell));
        // A string that was moved from may hold anything, so it is emptied before it is used
        // again.
        cell.clear();
        state = start;
    };
    auto endRow = [&] {
        endCell();
        rows.push_back(std::move(row));
        row.clear();
    };
    while (!text.empty()) {
        auto end = std::min(text.find_first_of("\r\n"), text.size());
        for (char letter : text.substr(0, end)) {
            if (letter == ',' && state != quoted)
                endCell();
            else if (letter == '"' && state == start)
                state = quoted;
            else if (letter == '"' && state == quoted)
                state = afterQuote;
            else {
                cell += letter;
                // A doubled quote ends here: in "a""b" the second quote gives afterQuote, and the
                // third is added and leads back to quoted.
                state = state == start || state == plain ? plain : quoted;
            }
        }
        text.remove_prefix(end);
        text.remove_prefix(text.starts_with("\r\n") ? 2 : std::min<std::size_t>(1, text.size()));
        // Within quotes the line break belongs to the cell. Otherwise the row ends, unless the
        // line was empty; a, gives two cells, the second one empty.
        if (state == quoted)
            cell += "\r\n";
        else if (state != start || !row.empty())
            endRow();
    }
    if (state == quoted) endRow();
    return rows;
}
